/*
 * Puts the platform's store behind the SDK's interface, with a flag that keeps repeated saves away
 * from it.
 */
#pragma once
#include "lumosdk/bridges/ISingleSignOn.h"
#include "platform/bridges/SingleSignOn.h"

// Stores the log-in once between two log-outs.
class SingleSignOnManager final : public ISingleSignOn {
public:
    SingleSignOnManager();

    bool isSupported() const override { return _store.isSupported(); }
    void setLoginCredentials(const QString &credentials) override;
    Future<QString> getLoginCredentials() override;
    void removeLoginCredentials() override;

private:
    SingleSignOn &_store = SingleSignOn::instance();
    // Knows only this run: it starts as false even if the store already holds credentials.
    bool _isSaved = false;
};
