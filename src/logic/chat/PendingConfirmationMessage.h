/*
 * Stands in for a chat message while its text is on the way: it is created in the store from empty
 * data, and its overrides answer from its own fields.
 */
#pragma once
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/chat/LumoTextMessage.h"

// A text of the player's that is still on its way.
class PendingConfirmationMessage final : public LumoTextMessage {
public:
    using LumoTextMessage::LumoTextMessage;
    static PendingConfirmationMessage &createForDisplaying(const QString &text, const QJsonValue &appData = {}) {
        auto &message = Store::instance().create<PendingConfirmationMessage>({});
        message._text = text;
        message._appData = appData;
        return message;
    }

    QString text() const override { return _text; }
    // No time of sending is known yet, so code that compares times has to expect 0 here.
    double sentAt() const override { return 0; }
    QJsonValue appData() const override { return _appData; }

private:
    QString _text;
    QJsonValue _appData;
};
