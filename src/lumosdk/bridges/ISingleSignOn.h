#pragma once
#include "lumosdk/utils/Future.h"

// Log-in data that the maker's apps on one device share, as a JSON text.
class ISingleSignOn {
public:
    virtual ~ISingleSignOn() = default;
    virtual bool isSupported() const = 0;
    virtual void setLoginCredentials(const QString &credentials) = 0;
    // Empty when there are none.
    virtual Future<QString> getLoginCredentials() = 0;
    virtual void removeLoginCredentials() = 0;
};
