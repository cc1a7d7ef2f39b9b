#pragma once
#include "lumosdk/core/LumoModel.h"

#include <QStringList>

// An app of the maker's family: this game or one of its siblings.
class LumoApp final : public LumoModel {
public:
    static constexpr auto CADENZO = "Cadenzo", TRIVELLA = "Trivella", PARLEZO = "Vastora", WANDREL = "Terrano",
                          FORTUZO = "Fortuzo";
    static const RecordClass CLASS;

    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    const QString &displayName() const { return _displayName; }
    const QString &iconURL() const { return _iconURL; }
    const QString &installURL() const { return _installURL; }
    int numPendingEvents() const { return _numEvents; }
    bool availableToUser() const { return _availableToUser; }
    bool availableToDevice() const { return _availableToUser && !_openURLs.isEmpty(); }
    const QString &host() const { return _host; }
    const QString &authToken() const { return _authToken; }
    const QStringList &openURLs() const { return _openURLs; }
    // The first address that opens the app on this device; empty when it is not installed.
    QString openURL() const;

private:
    QString _displayName, _iconURL, _installURL, _host, _authToken;
    QStringList _openURLs;
    int _numEvents = 0;
    bool _availableToUser = false;
};
