#pragma once
#include "lumosdk/utils/Future.h"

// The log-in that the maker's apps on one device share, as a JSON text. It is stored once between two log-outs.
class SingleSignOnManager {
public:
    // Nothing is shared before the app has told its group, nor where the device has no store for it.
    void open(const QString &accessGroup);

    bool isSupported() const { return _isOpen; }
    void setLoginCredentials(const QString &credentials);
    // Empty when there are none.
    Future<QString> getLoginCredentials() const;
    void removeLoginCredentials();

private:
    bool _isOpen = false, _isSaved = false;
};
