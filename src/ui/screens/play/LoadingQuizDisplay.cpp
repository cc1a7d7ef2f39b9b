/*
 * Steers the intro clip from the first data to the start of the questions. setDisplayData() fills
 * it in, updateLoadingCount() turns the wheel, and startLoadingCount() plays the countdown, whose
 * end is told to the quiz controller. The scene may instead give way to the result of the quiz
 * before. That takes both a complete scene and a waiting result, in either order, and whichever
 * comes second closes the curtain.
 */
#include "ui/screens/play/LoadingQuizDisplay.h"

#include "clips/Clips.h"
#include "clips/MasteryMeter.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/records/LoadingScreenData.h"
#include "logic/sounds/SoundManager.h"
#include "ui/fill.h"
#include "ui/pictures/intoHolder.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/writeName.h"
#include "util/Tween.h"
#include "util/UIUtils.h"

namespace {

void showMastery(Node &panel, const std::optional<MasteryItem> &mastery) {
    auto &stars = *panel.child<MasteryMeter>("stars");
    stars.visible = true;
    // Without a mastery the stars appear as the clip has them.
    if (mastery)
        stars.setLevelAndCompletion(mastery->level, mastery->completion);
}

void showOnline(Node &panel, bool isOnline) {
    auto &mark = *panel.child<Clip>("online");
    mark.visible = true;
    // Frame 1 is the mark for online, frame 2 for offline.
    mark.gotoAndStop(isOnline ? 1 : 2);
}

} // namespace

LoadingQuizDisplay::LoadingQuizDisplay(std::shared_ptr<GameIntro> intro)
    : _intro(std::move(intro)) {
    _intro->takesTouches = _intro->childrenTakeTouches = false;
    _intro->scaleX = _intro->scaleY = UIUtils::scaleRatio();
    _intro->x = UIUtils::stageWidth() / 2.;
    _intro->y = UIUtils::stageHeight() / 2.;
    fill(*_intro, {{"userPanel.userName", "ME"},
                   {"userPanel.yourturn", "YOUR_TURN_LABEL"},
                   {"loadingWheel.textfield", "LOADING_MOVIES"}});
    writeName(*_intro, "genreName.textfield", genreName());
    write(*_intro, "friendsPanel.friendsName", {});
    PlayerPicture::ofUser().showIn(*_intro->child("userPanel")->child<Clip>("userPicture"));
    // A picture of nobody in particular holds the place until showOpponent() knows better.
    PlayerPicture().showIn(*_intro->child("friendsPanel")->child<Clip>("friendsPicture"));
    for (const auto *panel : {"userPanel", "friendsPanel"}) // they are filled with the first data
        for (const auto *part : {"stars", "online"})
            _intro->child(panel)->child(part)->visible = false;
}

// May be called again and again. The first playlist name and the first masteries win, so a later
// call with another name changes nothing, while the opponent is brought up to date each time.
void LoadingQuizDisplay::setDisplayData(const LoadingScreenData &data) {
    if (_genreName.isEmpty())
        _genreName = data.genreName;
    if (!userMastery)
        userMastery = data.userMastery;
    if (!opponentMastery)
        opponentMastery = data.opponentMastery;
    if (!_sponsorDisplay && !data.sponsorPlaylistImageUrl.isEmpty())
        showSponsor(data.sponsorPlaylistImageUrl);
    if (data.pvpStatus)
        showOpponent(*data.pvpStatus);
    // Comes after showSponsor(), which hides the intro's own sign: from then on the name belongs
    // on the sponsor's.
    writeName(_sponsorDisplay ? *_sponsorDisplay : *_intro, "genreName.textfield", genreName());

    Node &user = *_intro->child("userPanel"), &opponent = *_intro->child("friendsPanel");
    showMastery(user, userMastery);
    showMastery(opponent, opponentMastery);
    showOnline(user, Game::instance().isCurrentUserOnline());
    showOnline(opponent, _isOpponentOnline);
    _intro->showLoadingWheel = true;
    _intro->child("loadingWheel")->visible = true;
}

void LoadingQuizDisplay::showOpponent(const PvPStatus &challenge) {
    Node &panel = *_intro->child("friendsPanel");
    writeName(panel, "friendsName", challenge.getOpponentName(), 1); // smaller letters could not be read
    // Once seen online, the opponent stays so, even if later data says otherwise.
    _isOpponentOnline |= challenge.isOpponentOnline;
    const QString url = challenge.getOpponentPictureUrl();
    // Spares loading the same picture again at each step. With no address and no VIP at first, the
    // picture from the constructor stays.
    if (url == _opponentPictureUrl && challenge.hasVip == _isOpponentVip)
        return;
    _opponentPictureUrl = url;
    _isOpponentVip = challenge.hasVip;
    PlayerPicture::of(challenge).showIn(*panel.child<Clip>("friendsPicture"));
}

void LoadingQuizDisplay::showSponsor(const QString &imageUrl) {
    constexpr QSizeF BANNER(400, 100);
    constexpr double TOP = 378, ROOM_FOR_IT = 30; // at the foot of the scene
    _sponsorDisplay = Clips::make("SponsorIntro");
    _intro->add(_sponsorDisplay);
    // Starts at the frame the intro has reached, so that both clips run in step.
    _sponsorDisplay->gotoAndPlay(_intro->currentFrame());
    _intro->child("genreName")->visible = false;
    _sponsorBanner = _intro->addNew<Node>();
    // The origin of the intro is the middle of the stage, so a banner 400 wide starts at -200.
    _sponsorBanner->x = -BANNER.width() / 2;
    _sponsorBanner->y = TOP;
    _intro->child("loadingWheel")->child("textfield")->y -= ROOM_FOR_IT;
    PictureManager::loadImage(imageUrl, intoHolder(*_sponsorBanner, BANNER));
}

// Frames count from 1, so 0 films show frame 1 and 3 films frame 4. While a result is waiting the
// wheel stands still, and the false keeps the caller from preparing a film.
bool LoadingQuizDisplay::updateLoadingCount(int count) {
    if (_isResultWaiting)
        return false;
    Logger::info("Songs loaded count " + QString::number(count));
    _intro->child<Clip>("loadingWheel")->gotoAndStop(count + 1);
    return true;
}

void LoadingQuizDisplay::startLoadingCount() {
    if (_isClosing) // the films came too late to be counted down
        return;
    _intro->child("loadingWheel")->child("textfield")->visible = false;
    if (_sponsorDisplay) {
        constexpr double BELOW_THE_SIGN = 210, MILLISECONDS = 400;
        for (const auto *wheel : {"loadingWheel", "rotatingWheel"})
            _intro->child(wheel)->visible = false;
        // The wheels are gone, so the banner can move up from 378 to 210.
        Tween::tweenProperty(_context, _sponsorBanner.get(), &Node::y, _sponsorBanner->y, BELOW_THE_SIGN, MILLISECONDS);
    }
    // These are listened for on the intro in both cases, though with a sponsor it is the sponsor's
    // clip, a child of the intro, that plays the countdown.
    for (const auto *number : {"COUNTDOWN_3", "COUNTDOWN_2", "COUNTDOWN_1"})
        _context.on(_intro, number, [] { SoundManager::play(SoundBundler::SoundCountDown); });
    _context.on(_intro, "COUNTDOWN_ANIMATIONS_FINISHED", [this](Event &event) {
        event.stopAtOnce();
        _context.renew(); // the clip tells it a second time
        Game::instance().quizController->onAllSongsLoaded();
    });
    (_sponsorDisplay ? *_sponsorDisplay : *_intro).gotoAndPlay("countdown");
}

void LoadingQuizDisplay::startLoadingEndAnimation() {
    clearUI();
    for (const auto *part : {"countdown", "reel"})
        _intro->child(part)->visible = false;
    _intro->gotoAndPlay("SlidingUp");
}

void LoadingQuizDisplay::clearUI() {
    _intro->child("genreName")->visible = false;
    // Both are null when there is no sponsor.
    for (const NodePtr &part : {_sponsorBanner, NodePtr(_sponsorDisplay)})
        if (part)
            part->visible = false;
}

void LoadingQuizDisplay::waitForLoadingDoneToDisplayResultScreen() {
    // If the scene is complete already, nothing has to wait and the curtain closes now.
    // _isComplete is used up by that, so the next scene has to report itself anew.
    _isResultWaiting = !_isComplete;
    _intro->child("genreName")->visible = false; // of a quiz that is not next
    if (std::exchange(_isComplete, false))
        closeCurtain();
}

// The counterpart of waitForLoadingDoneToDisplayResultScreen(). With no result waiting,
// _isComplete stays true and a later call there closes the curtain at once.
bool LoadingQuizDisplay::willDisplayPreviousScreen() {
    _isComplete = true;
    if (!std::exchange(_isResultWaiting, false))
        return false;
    closeCurtain();
    return true;
}

// The scene goes back to where it came from, only faster.
void LoadingQuizDisplay::closeCurtain() {
    constexpr int COMPLETE = 15, STEP = 2; // frames
    _isClosing = true;
    // Frames after 14 are skipped. From frame 40 it jumps to 14, then goes 12, 10 and so on down
    // to 2; the next step would be 0, which ends it.
    _intro->gotoAndStop(std::min(_intro->currentFrame(), COMPLETE - 1));
    _context.frame([this] {
        if (const int next = _intro->currentFrame() - STEP; next > 0)
            return _intro->gotoAndStop(next);
        // Stops the steps, and the flag is cleared before the controller is told, so that a
        // countdown can start again.
        _context.renew();
        _isClosing = false;
        Game::instance().quizController->showPreviousQuizScreen();
    });
}
