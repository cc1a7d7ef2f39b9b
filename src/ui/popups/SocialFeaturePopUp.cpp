/*
 * Shares a film on Facebook or tells a friend about it; the type chooses both the panel and the
 * buttons to set up. Posting on the player's own page closes the sheet on success, while posting
 * to a friend first goes through a list of friends. The caller's callback is handed along these
 * paths and may be empty.
 */
#include "ui/popups/SocialFeaturePopUp.h"

#include "logic/controller/FriendsController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/Friend.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/ISharingScreens.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "util/whileExists.h"

SocialFeaturePopUp::SocialFeaturePopUp(const QString &type, bool isSignedOnFacebook, std::shared_ptr<const Movie> movie,
                                       Callback onClosed)
    : BottomSheet(type == FACEBOOK_POPUP_TYPE ? "PopUpShareOnFacebook" : "PopUpTellAFriend", "SocialPopUpContainer")
    , _movie(std::move(movie))
    , _onClosed(std::move(onClosed)) {
    constexpr double HEIGHT = 490, MIDDLE = 9;
    // Lifts the frame by its scaled height: at a scale of 2 by 980.
    _frame->y -= HEIGHT * _frame->scaleY;
    _panel->x = MIDDLE;
    onTap(*_panel, "slideDown", [this] { close(_onClosed); });
    if (type == FACEBOOK_POPUP_TYPE)
        setUpPages();
    else
        setUpTellAFriend(isSignedOnFacebook);
}

void SocialFeaturePopUp::setUpPages() {
    fill(*_panel, {{"title", "SHARE_ON_FACEBOOK_BTN"},
                   {"description", "POST_THIS_MOVIE_LABEL"},
                   {"toMyWallBtn.textfield", "MY_PAGE_BTN"},
                   {"toFriendsWallBtn.textfield", "PAGE_OF_FRIEND_BTN"}});
    verticalCenterTextfield(*_panel->child<Text>("description"));
    onTap(*_panel,
          {{"toMyWallBtn", [this] { postOnMyPage(); }}, {"toFriendsWallBtn", [this] { postOnPageOfFriend(); }}});
}

void SocialFeaturePopUp::setUpTellAFriend(bool isSignedOnFacebook) {
    fill(*_panel, {{"title", "TELL_A_FRIEND_BTN"},
                   {"emailBtn.textfield", "EMAIL_BTN"},
                   {"textMessageBtn.textfield", "TXT_MSG_BTN"}});
    onTap(*_panel, {{"emailBtn",
                     [this] {
                         // Film and callback are copied into the closure, because it runs when the
                         // sheet and its members are gone.
                         close([movie = _movie, onClosed = _onClosed] {
                             Game::instance().shareController->sendShareMovieEmail(*movie);
                             if (onClosed)
                                 onClosed();
                         });
                     }},
                    {"fbButton",
                     [this, isSignedOnFacebook] {
                         // Without a log-in the callback goes to the pop-up that offers one, which
                         // then calls it in place of this sheet.
                         if (isSignedOnFacebook)
                             postOnPageOfFriend();
                         else
                             Game::instance().sharingScreens.showNotSignedWithFBPopUp(ISharingScreens::TYPE_SOCIAL,
                                                                                      _onClosed);
                     }},
                    {"textMessageBtn", [this] {
                         // Doesn't close the sheet, unlike the e-mail button.
                         NativeCapabilities::instance().sendMsgWithSms(
                             Game::instance().shareController->getShareMovieTextMessage(*_movie));
                     }}});
    Node &textMessage = *_panel->child("textMessageBtn");
    const bool hasTextMessages = NativeCapabilities::instance().hasSmsEnabled();
    // A device without text messages shows the button in grey and takes no taps on it, so the
    // layout stays the same.
    textMessage.tint.isGrey = !hasTextMessages;
    setTappable(textMessage, hasTextMessages);
}

void SocialFeaturePopUp::postOnMyPage() {
    Game &game = Game::instance();
    // The answer may come after the sheet has gone. So the handler captures nothing and gets the
    // sheet from whileExists.
    game.shareController->shareMovieOnFacebook(*_movie).onSuccess(
        whileExists(*this, [](SocialFeaturePopUp &sheet, const QJsonObject &) { sheet.close(sheet._onClosed); }));
    game.trackerManager->logEvent(AnalyticsConstants::YOUTUBE_VIDEO_SHARED_EVENT);
}

// The list of friends takes the place of this sheet. It goes back once the film is posted, unless the player has left
// it meanwhile.
void SocialFeaturePopUp::postOnPageOfFriend() {
    // Shared by both closures below, which outlive this call and must see the same state. It is
    // true until the choice has ended, by a successful post or by leaving the list.
    const auto isChoosing = std::make_shared<bool>(true);
    const auto stop = [isChoosing, onClosed = _onClosed] {
        // Clears the flag before the callback runs, so a second call does nothing and the caller
        // hears of the end once.
        if (std::exchange(*isChoosing, false) && onClosed)
            onClosed();
    };
    Game &game = Game::instance();
    // Copies the film instead of using the member, as the list of friends replaces this sheet.
    const auto post = [=, &game, movie = _movie](const std::shared_ptr<Friend> &person) {
        game.shareController->shareMovieOnFacebook(*movie, person->facebookId)
            .onSuccess(game.ofPlayer.guard([=, &game](const QJsonObject &) {
                // The choice is over, so the screen must not change again. If two friends are
                // picked quickly, the first success goes back and the second ends here.
                if (!*isChoosing)
                    return;
                // Comes before the change of screen, so that a further stop() on leaving the list
                // finds the flag cleared.
                stop();
                game.currentScreen.showPreviousScreen();
            }));
        // Logged as soon as the request has been made, without waiting for the answer.
        game.trackerManager->logEvent(AnalyticsConstants::YOUTUBE_VIDEO_SHARED_TO_FRIEND_EVENT);
    };
    game.friendsController->showSocialFeaturesFriendList(post, stop);
}
