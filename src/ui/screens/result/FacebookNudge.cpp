/*
 * Runs Facebook dialogs until the player can go on. start checks whether there is anything to
 * send, nudge opens the dialog, and its end, by answer or by timeout, comes to finish. From there
 * it goes on to the callback or to a question, one of whose buttons leads back to nudge.
 */
#include "ui/screens/result/FacebookNudge.h"

#include "logic/controller/QuizController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/constants/LumoSdkErrors.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/popups/GeneralPopup.h"
#include "ui/UIColor.h"
#include "util/UIUtils.h"

namespace {

// Some dialogs that were closed tell it as an answer.
bool isSent(const Either<QJsonObject> &answer) {
    const QJsonObject &told = answer.getRight();
    // An empty answer counts as sent, since a missing cancel reads as false and missing params as
    // an empty text. start and nudge use that to go on without a question.
    return answer.isRight() && !told["cancel"].toBool() && !told["params"].toString().contains("cancel");
}

void log(const QString &event, const QJsonObject &details = {}) {
    Game::instance().trackerManager->logEvent(event, details);
}

} // namespace

FacebookNudge::FacebookNudge(Node *screen, Context &scope, std::shared_ptr<PvPStatus> challenge,
                             std::function<void()> callback)
    : _screen(screen)
    , _challenge(std::move(challenge))
    , _callback(std::move(callback))
    , _dialog(screen, &scope) {}

void FacebookNudge::start() {
    const bool isLogIn = Game::instance().facebookInterface->isLogIn();
    if (!isLogIn)
        Logger::info("Facebook nudge", "user not logged in with fb");
    if (isLogIn && _challenge->nudgeWithFacebook())
        nudge();
    else
        finish(Kind::Post, Either<QJsonObject>::Right({}));
}

void FacebookNudge::nudge() {
    constexpr double PATIENCE = 60'000; // milliseconds until a dialog counts as answered
    Game &game = Game::instance();
    // A post is for a first challenge against an opponent without a friend record. Otherwise it is
    // a request, and that needs shouldNudgeWithFacebook as well.
    const Kind kind = !_challenge->friendRecord && _challenge->isFirstChallenge() ? Kind::Post : Kind::Request;
    const auto nothing = Either<QJsonObject>::Right({});
    if (kind == Kind::Request && !_challenge->shouldNudgeWithFacebook)
        return finish(Kind::Post, nothing);
    // finish takes the loading screen away again, so from here on the ways out have to pass
    // through it.
    game.currentScreen.showLoadingScreen();
    // Timer and answer both hang on _dialog, and finish renews it, so the first to come silences
    // the other.
    _dialog.after(PATIENCE, [=, this] { finish(kind, nothing); });
    const QString opponent = _challenge->getOpponentFacebookId();
    const Future<QJsonObject> answer = kind == Kind::Post
                                           ? game.shareController->postFirstQuizOnFacebookFriendWall(
                                                 _challenge->quiz->genreName, _challenge->quiz->genrePicUrl, opponent)
                                           : game.shareController->inviteFriendFromFacebook(opponent);
    answer.onResult(_dialog.guard([=, this](const Either<QJsonObject> &told) { finish(kind, told); }));
}

void FacebookNudge::finish(Kind kind, const Either<QJsonObject> &answer) {
    _dialog.renew(); // later answers count for nothing
    Game::instance().currentScreen.removeLoadingScreen();
    const bool hasGoneOut = isSent(answer);
    if (kind == Kind::Post)
        log(AnalyticsConstants::FACEBOOK_SEND_FIRST_CHALLENGE_POST_EVENT, {{"posted", hasGoneOut}});
    else if (hasGoneOut)
        Game::instance().quizController->fbRequestCompleted(
            parseFacebookRequestId(answer.getRight()["params"].toString()));
    else
        log(AnalyticsConstants::FACEBOOK_SEND_REQUEST_CANCELLED_EVENT);
    // An answer on the right that was not sent is a closed dialog, so it counts as refused, like
    // the error for a cancelling user. Other errors count as failures.
    hasGoneOut
        ? _callback()
        : showConfirmCancelInvite(answer.isRight() || answer.getLeft().type() == LumoSdkErrors::CANCELLED_BY_USER);
}

QString FacebookNudge::parseFacebookRequestId(const QString &params) {
    QString id;
    // For "request=12&to=34" the first piece is cut at its equals sign into request and 12, and
    // the part at index 1 is taken; the second piece doesn't match.
    for (const QString &piece : params.split('&'))
        if (piece.contains("request="))
            id = piece.section('=', 1, 1);
    return id;
}

// What the player has refused is not asked again; what has failed may go out the next time.
void FacebookNudge::showConfirmCancelInvite(bool isRefused) {
    const bool isInvitation = _challenge->friendRecord && !_challenge->friendRecord->isPlaying;
    const auto text = [](const char *key) { return TranslationManager::getText(key); };
    // No pop-up of the game: those go when the player comes back from another app.
    Node &cover = *_screen->addNew<Node>();
    cover.addNew<Shape>()->draw(rectangle(QRectF(0, 0, UIUtils::stageWidth(), UIUtils::stageHeight())),
                                UIColor::OVERLAY);
    // The question asks whether to cancel, so the labels are crossed: onYes carries the No text
    // and opens the dialog again, onNo carries the Yes text and goes on. A question that is
    // dropped goes on too, with nothing remembered or logged.
    const auto question = cover.addNew<GeneralPopup>(TwoButtonPopup{
        .title = text("CANCEL_FACEBOOK_REQUEST"),
        .text = text(isInvitation ? "CONFIRM_CANCEL_INVITABLE_FACEBOOK_REQUEST" : "CONFIRM_CANCEL_FACEBOOK_REQUEST"),
        .onYes = _dialog.guard([this] { nudge(); }),
        .onNo = _dialog.guard([=, this] {
            if (isRefused)
                _challenge->rememberDontSendInvite();
            log(AnalyticsConstants::FACEBOOK_SEND_FIRST_CHALLENGE_POST_CANCEL_CONFIRMED_EVENT);
            _callback();
        }),
        .yesText = text("NO_BTN"),
        .noText = text("YES_BTN"),
        .onDropped = _dialog.guard([this] { _callback(); }),
    });
    // The cover goes with its question, or it would stay over the screen.
    question->on(Event::REMOVED, [&cover] { cover.removeFromParent(); });
}
