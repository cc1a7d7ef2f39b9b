/*
 * Lists the ways to invite friends and leaves out those that this user or device lacks. The
 * constructor goes through a table of buttons, conditions and actions, closes the gaps between the
 * buttons and lowers the frame by what is saved. A tap hands its action to answer(), so the
 * invitation counts even if the sheet is dropped on its way out.
 */
#include "ui/popups/InviteFriendPopUp.h"

#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "platform/bridges/NativeCapabilities.h"
#include "ui/fill.h"
#include "ui/onTap.h"

namespace {

void logEvent(const QString &name, const QJsonObject &details = {}) {
    Game::instance().trackerManager->logEvent(name, details);
}

void inviteFromFacebook() {
    logEvent(AnalyticsConstants::INVITE_FRIEND_FACEBOOK_EVENT);
    // The tap is logged before, the outcome here, once the dialog has answered.
    Game::instance().shareController->inviteFriendsFromFacebook({}, [](const QJsonObject &outcome) {
        const QString recipients = outcome["params"].toString();
        // Counts how often "to" occurs in the parameters: "to[0]=7&to[1]=9" gives 2. An empty
        // answer that isn't marked as cancelled is not logged.
        if (const auto count = recipients.count("to"))
            logEvent(AnalyticsConstants::INVITE_FRIEND_FACEBOOK_SUCCESS_EVENT, {{"count", count}});
        else if (recipients.isEmpty() && outcome["cancel"].toBool())
            logEvent(AnalyticsConstants::INVITE_FRIEND_FACEBOOK_CANCEL_EVENT);
    });
}

void tweet() {
    logEvent(AnalyticsConstants::INVITE_FRIEND_TWEET_EVENT);
    NativeCapabilities::instance().sendMsgWithTwitter(Game::instance().shareController->getShareInfoTwitterMessage());
}

void sendTextMessage() {
    logEvent(AnalyticsConstants::INVITE_FRIEND_TEXT_EVENT);
    NativeCapabilities::instance().sendMsgWithSms(Game::instance().shareController->getShareInfoTextMessage());
}

} // namespace

InviteFriendPopUp::InviteFriendPopUp()
    : BottomSheet({}, "InviteFriendOptionAnimation") {
    constexpr double BUTTON_HEIGHT = 93;
    fill(*_panel, {{"headerText", "CHOSE_AN_OPTION_TITLE"},
                   {"tweetButton.textfield", "TWEET_NOW_BTN"},
                   {"emailButton.textfield", "EMAIL_BTN"},
                   {"textButton.textfield", "TXT_MSG_BTN"}});
    onTap(*_panel, "closeButton", [this] { close(); });

    const NativeCapabilities &device = NativeCapabilities::instance();
    const struct {
        const char *button;
        bool isThere;
        std::function<void()> invite;
    } ways[]{{"facebookButton", !Game::instance().getUser()->facebookId.isEmpty(), inviteFromFacebook},
             {"tweetButton", device.hasTwitterEnabled(), tweet},
             {"emailButton", true, [] { Game::instance().shareController->sendShareInfoEmail(); }},
             {"textButton", device.hasSmsEnabled(), sendTextMessage}};
    // The top place is that of the first button, even if this one is hidden.
    double y = _panel->child(ways[0].button)->y;
    for (const auto &[button, isThere, invite] : ways) {
        Node &view = *_panel->child(button);
        view.visible = isThere;
        if (isThere) {
            // Takes the next free place and moves on by one row. From 200, with only the tweet
            // button missing, the others stand at 200, 293 and 386.
            view.y = std::exchange(y, y + BUTTON_HEIGHT);
            onTap(view, {}, [this, invite] { answer(invite); });
        } else {
            _frame->y += BUTTON_HEIGHT * _frame->scaleY; // no gap below
        }
    }
}
