/*
 * Draws one player's profile from whatever is known so far: an id, perhaps a challenge with that
 * player, and the details once they have come. All three sit in _data, which getData hands out and
 * renderWithData takes back as a whole, so details fetched once need no second request. refresh
 * draws what is there and asks the controller for details if they are missing; update accepts
 * them, unless they belong to somebody else, and draws again. Every drawing runs through show,
 * whose steps go from top to bottom because each is placed by what the one before has measured.
 */
#include "ui/screens/people/ProfileScreen.h"

#include "clips/Clips.h"
#include "clips/PowerUpCount.h"
#include "logic/controller/ChatController.h"
#include "logic/controller/ProfileController.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SessionController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/PlayerNumbers.h"
#include "platform/data/replaceFirst.h"
#include "platform/text/Text.h"
#include "ui/descendant.h"
#include "ui/fill.h"
#include "ui/fillIconButton.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/timeAgo.h"
#include "ui/UIColor.h"
#include "ui/widgets/SendingMessageTootlipUtil.h"
#include "ui/writeName.h"
#include "util/UIUtils.h"
#include "util/whileExists.h"

// Builds what does not depend on the player. The _data given here may still be replaced through
// renderWithData, so nothing is drawn from it before refresh.
ProfileScreen::ProfileScreen(ProfileId id, std::shared_ptr<PvPStatus> challenge)
    : PageScreen("MoreHeader")
    , _data{std::move(id), std::move(challenge), {}}
    , _view(Clips::make("ProfileView"))
    , _editButton(Clips::make("AccountSaveButton"))
    , _loading(Clips::make("RotatingLoadingWheelCentered")) {
    setTitle("PROFILE_TITLE");
    _content->add(_view);
    // Only x is fixed here; show sets y, since it follows from where the activity tiles begin.
    _loading->x = UIUtils::DEFAULT_WIDTH / 2.;
    _content->add(_loading);
    _editButton->name = "editButton";
    _editButton->x = 471;
    _editButton->y = 18;
    _header->add(_editButton);
    fillTexts();
    listenToTaps();
}

// Sets the labels that are the same for every player, once. Those that depend on _data are written
// anew by showPlayer, showOnlineStatus and showAcceptance.
void ProfileScreen::fillTexts() {
    fill(*_header, {{"editButton.textfield", "EDIT_BTN"}});
    fill(*_view, {{"shareInteraction.description", "SHARE_INFO_EXPLANATION"},
                  {"challengeInteraction.challengeButton.textfield", "CHALLENGE_BTN"},
                  {"playInteraction.description", "TURN_TO_PLAY_LABEL"},
                  {"gameOver.textfield", "GAME_OVER_BTN"},
                  {"notAvailable.textfield", "UNAVAILABLE_LABEL"}});
    fillIconButton(*_view, "shareInteraction.shareButton", "SHARE_INFO_BTN", "text");
    fillIconButton(*_view, "playInteraction.playButton", "PLAY_BTN", "text");
    fillIconButton(*_view, "chatStatsInteraction.chatButton", "STRANGER_CHAT_BTN");
    fillIconButton(*_view, "chatStatsInteraction.statsButton", "STATS_BTN");
    auto &count = *descendant<PowerUpCount>(*_view, "challengeInteraction.numberItemOwned");
    count.setLineStyle(UIColor::POWER_UP_LINE_COLOR);
    count.setFillColor(UIColor::POWER_UP_FILL_COLOR);
}

// The handlers read _data when tapped, not now, so they see details that came later. Some
// dereference parts of it that may be null and rely on show for this: the edit button is tappable
// only with details, the challenge button is visible only with details, and the play button only
// with a challenge.
void ProfileScreen::listenToTaps() {
    const Game &game = Game::instance();
    onTap(*_editButton, "", [&, this] { game.profileController->editProfile(_data.profile); });
    onTap(*_view, {{"picture", [&, this] { game.profileController->showBigPicture(_facebookId); }},
                   {"shareInteraction.shareButton", [&] { game.shareController->showInviteFriendPopUp(); }},
                   {"playInteraction.playButton", [this] { play(); }},
                   {"chatStatsInteraction.chatButton", [&, this] { game.chatController->showChat(playerId()); }},
                   {"chatStatsInteraction.statsButton", [&, this] { game.chatController->showStats(playerId()); }},
                   {"challengeInteraction.challengeButton", [&, this] {
                        game.pvpController->challengefromProfile(playerId(), _data.profile->getBestPlaylistInCommon(),
                                                                 _data.id.profileFbId);
                    }}});
}

std::any ProfileScreen::getData() const {
    return _data;
}

// The value must hold exactly a Data, as getData returns it; std::any_cast throws on any other
// type.
void ProfileScreen::renderWithData(const std::any &data) {
    _data = std::any_cast<Data>(data);
}

bool ProfileScreen::isOwn() const {
    return _data.id.getIsUserProfile(Game::instance().getUserId());
}

// Takes the first id it can find: the one asked for, then the opponent's, then that of the
// details. The last step dereferences the details, so one of the three sources has to be there.
// The chat and stats buttons meet this, as they are visible only with a challenge.
QString ProfileScreen::playerId() const {
    return !_data.id.profileId.isEmpty() ? _data.id.profileId
           : _data.challenge             ? _data.challenge->opponentId
                                         : _data.profile->id;
}

void ProfileScreen::refresh() {
    // One's own profile has the edit button in the header, so the title is given the room from the
    // right edge of the back button up to x = 471.
    if (const Node &back = *_header->child("backButton"); isOwn())
        setTitle("PROFILE_TITLE", back.x + back.width(), _editButton->x);
    // Made at the first refresh, not in the constructor, because the tiles keep the challenge they
    // are given and renderWithData may have set another one by then. Later refreshes go on with
    // the same tiles. It has to come before show, which uses them as soon as there are details.
    if (!_activity)
        _activity.emplace(*_view->child("activity"), _data.challenge);
    PowerUpUIManager::show(_context, [this](int count) {
        descendant<PowerUpCount>(*_view, "challengeInteraction.numberItemOwned")->setCount(count);
    });
    show();
    // Details that are already in _data, for instance brought back by renderWithData, are not
    // fetched again.
    if (_data.profile)
        return;
    const Game &game = Game::instance();
    // Of a stranger without a challenge there is nothing to draw yet, and show has hidden the
    // view, so the loading screen stands in for it. In the other cases the view is visible with
    // its own wheel.
    if (!isOwn() && !_data.challenge)
        game.currentScreen.showLoadingScreen();
    game.profileController->fetchProfileDetails(_data.id);
}

void ProfileScreen::departed() {
    Game::instance().trackerManager->stopTimedEvent(isOwn() ? AnalyticsConstants::SHOW_OWN_PROFILE_SCREEN_EVENT
                                                            : AnalyticsConstants::SHOW_PROFILE_SCREEN_EVENT);
    PageScreen::departed();
}

void ProfileScreen::update(const Profile &profile) {
    // The id to expect is that of the details already shown, else the one asked for, else the
    // opponent's. With an empty profileId and a challenge against "42", details of "42" are taken
    // and those of "7" are dropped.
    const QString &asked =
        _data.id.profileId.isEmpty() && _data.challenge ? _data.challenge->opponentId : _data.id.profileId;
    const QString &expected = _data.profile ? _data.profile->id : asked;
    // Without any expected id only the Facebook ids can tell players apart. Details that have no
    // Facebook id are then accepted, as nothing speaks against them.
    const bool isOther = !expected.isEmpty()
                             ? expected != profile->id
                             : !profile->facebookId.isEmpty() && profile->facebookId != _data.id.profileFbId;
    if (isOther)
        return;
    _data.profile = profile;
    show();
}

void ProfileScreen::show() {
    constexpr double HALF_TRANSPARENT = 0.5, WHEEL_BELOW = 100;
    const bool isKnown = _data.profile != nullptr;
    // Hidden only for a stranger of whom neither details nor a challenge are known. The wheel is
    // hidden with it.
    _view->visible = isKnown || isOwn() || _data.challenge;
    _editButton->visible = isOwn();
    _editButton->alpha = isKnown ? 1 : HALF_TRANSPARENT;
    setTappable(*_editButton, isKnown);
    // The order counts: showPlayer sets the height of the description, showActions stacks its
    // blocks below that and moves the activity node, and the wheel is then placed 100 below that
    // node's new y.
    showPlayer();
    showActions();
    Node &activity = *_view->child("activity");
    activity.visible = isKnown;
    _loading->visible = !isKnown && _view->visible;
    _loading->y = activity.y + WHEEL_BELOW;
    if (isKnown)
        _activity->show(_data.profile, isOwn());
}

void ProfileScreen::showPlayer() {
    constexpr QSizeF MOST_WORDS(574, 170);
    constexpr double ROOM_BELOW = 5;
    const Game &game = Game::instance();
    const auto &[id, challenge, profile] = _data;
    // Picks the source for one value: the challenge first, then the user's own data, then the
    // details. It takes functions instead of values because the challenge and the details may be
    // null, and only the chosen function is called. When nothing is known the result is the
    // default of the type, such as an empty string or false.
    const auto choose = [&](const auto &ofChallenge, const auto &ofUser, const auto &ofProfile) {
        return challenge ? ofChallenge() : isOwn() ? ofUser() : profile ? ofProfile() : decltype(ofProfile())();
    };
    writeName(*_view, "userName",
              choose([&] { return challenge->getOpponentName(); },
                     [&] { return game.sessionController->getUsername(); }, [&] { return profile->name; }));
    // Kept for the tap on the picture, which opens the big one. Without a Facebook id the picture
    // does not react to taps.
    _facebookId = choose([&] { return challenge->getOpponentFacebookId(); }, [&] { return game.getUser()->facebookId; },
                         [&] { return profile->facebookId; });
    choose([&] { return PlayerPicture::of(*challenge); }, [&] { return PlayerPicture::ofUser(); },
           [&] { return PlayerPicture::ofStranger(profile->id, profile->facebookId); })
        .showIn(*_view->child<Clip>("picture"));
    setTappable(*_view->child("picture"), !_facebookId.isEmpty());
    showOnlineStatus(choose([&] { return challenge->isOpponentOnline; }, [&] { return game.isCurrentUserOnline(); },
                            [&] { return profile->isOnline; }));

    writeName(*_view, "location", profile ? profile->location : QString());
    Text &description = *_view->child<Text>("description");
    // An earlier call may have shrunk the field, so it gets its full 574 by 170 back before the
    // new words are written and measured. Then it is cut to the text plus 5, so 40 of text make
    // 45, or to 0 when there is none. showActions builds on this height.
    description.setSize(MOST_WORDS);
    write(*_view, "description", profile ? profile->getDescription() : QString());
    description.setHeight(description.text().isEmpty() ? 0 : description.textHeight() + ROOM_BELOW);
}

void ProfileScreen::showOnlineStatus(bool isOnline) {
    constexpr qint64 WEEK = 7 * 24 * 3600;
    // Dereferences the details, so it is called only where they are known. The difference is in
    // seconds: 604800, exactly a week, already gives the text for more than a week, while 604799
    // still goes to timeAgo.
    const auto sinceLastTime = [this] {
        const qint64 seconds = World::current().clock.wallTime() / 1000 - _data.profile->lastOnline;
        return seconds >= WEEK ? TranslationManager::getText("MORE_THAN_WEEK") : timeAgo(seconds);
    };
    Clip &lamp = *_view->child<Clip>("onlineStatus");
    // An offline player without details gets neither lamp nor words, because the time of the last
    // visit is not known yet.
    lamp.visible = isOnline || _data.profile;
    lamp.gotoAndStop(isOnline ? "online" : "offline");
    _view->child<Text>("onlineDescription")->setColor(isOnline ? "#4C6B00" : "#4C626D");
    write(*_view, "onlineDescription",
          isOnline ? TranslationManager::getText("PROFILE_ONLINE_STATUS")
          : _data.profile
              ? replaceFirst(TranslationManager::getText("PROFILE_OFFLINE_STATUS"), "{duration}", sinceLastTime())
              : QString());
}

void ProfileScreen::showActions() {
    constexpr double HIGHEST = 152.3, GAP = 20;
    // All blocks are hidden first, since an earlier call may have shown others, for example before
    // the details came.
    for (const char *block : {"shareInteraction", "playInteraction", "gameOver", "notAvailable", "chatStatsInteraction",
                              "challengeInteraction"})
        _view->child(block)->visible = false;
    const Text &description = *_view->child<Text>("description");
    // The blocks begin 20 below the lower of two edges: 152.3, or 5 under the description. A
    // description at y = 100 with height 30 ends at 135, so they start at 172.3; with height 100
    // it ends at 205 and they start at 225.
    double y = std::max(HIGHEST, description.y + description.height() + 5) + GAP;
    // Shows a block at the current y and moves y on by the height given, not by one measured from
    // the drawing. From 172.3 a finished game puts gameOver there, chatStatsInteraction at 261.3
    // and the activity at 365.3.
    const auto add = [&](const char *block, double height) {
        Node &part = *_view->child(block);
        part.visible = true;
        part.y = y;
        y += height;
    };
    constexpr double BANNER = 89, PLAY = 162, CHAT_STATS = 104, SHARE = 142, CHALLENGE = 158;
    const auto &[id, challenge, profile] = _data;
    if (isOwn()) {
        add("shareInteraction", SHARE);
    } else if (challenge) {
        // While it is the opponent's turn neither block is added, and the chat and stats buttons
        // move up to the top.
        if (challenge->hasBeenDeleted())
            add("gameOver", BANNER);
        else if (challenge->getIsUserTurn())
            add("playInteraction", PLAY);
        add("chatStatsInteraction", CHAT_STATS);
    } else if (profile && !profile->canBeChallenged) {
        add("notAvailable", BANNER);
    } else if (profile) {
        add("challengeInteraction", CHALLENGE);
        showAcceptance();
    }
    _view->child("activity")->y = y;
}

// Needs the details; showActions calls it only when they are there.
void ProfileScreen::showAcceptance() {
    Node &block = *_view->child("challengeInteraction");
    const bool isFree = Game::instance().pvpController->canChallengeWithoutPowerup(_data.id.profileFbId);
    block.child("numberItemOwned")->visible = block.child("itemNote")->visible = !isFree;
    // Only two rates are told apart by name, and any other value counts as low. The low text has
    // the same colour as the normal one.
    const int rate = _data.profile->getAcceptanceRate();
    fill(block, {{"acceptance", rate == ProfileDetails::HIGH_ACCEPTANCE_RATE     ? "ACCEPT_CHALLENGE_OFTEN"
                                : rate == ProfileDetails::NORMAL_ACCEPTANCE_RATE ? "ACCEPT_CHALLENGE_NORMAL"
                                                                                 : "ACCEPT_CHALLENGE_LOW"}});
    block.child<Text>("acceptance")->setColor(rate == ProfileDetails::HIGH_ACCEPTANCE_RATE ? "#159BCA" : "#F3D9C4");
}

// Needs a challenge; the play button is visible only when there is one and it is the user's turn.
// With randomVersion 1 the quiz starts at once, otherwise the player picks a genre first and the
// opponent's id is passed along.
void ProfileScreen::play() const {
    QuizController &quizzes = *Game::instance().quizController;
    const QString &opponentId = _data.challenge->opponentId;
    if (GameConstants::instance().randomVersion == 1)
        quizzes.startChallenge(opponentId);
    else
        quizzes.selectGenre({{"opponentId", opponentId}});
}

void ProfileScreen::showSendMessageSuccess() {
    showPlate(SendingMessageTootlipUtil::createSuccessMessage());
}

void ProfileScreen::showSendMessageError() {
    showPlate(SendingMessageTootlipUtil::createErrorMessage());
}

void ProfileScreen::showPlate(const NodePtr &plate) {
    constexpr double TOOLTIP_MESSAGE_POSITION_Y = 500, TOOLTIP_MESSAGE_DELAY = 1000;
    // There is at most one plate at a time, found again by its name, so a second message replaces
    // the first.
    if (Node *const former = child("plate"))
        former->removeFromParent();
    plate->name = "plate";
    plate->scaleX = plate->scaleY = UIUtils::scaleRatio();
    plate->x = (UIUtils::stageWidth() - plate->width()) / 2;
    plate->y = TOOLTIP_MESSAGE_POSITION_Y;
    add(plate);
    // The wait is bound to this very plate and not to the name, so the wait of a replaced plate
    // cannot take away its successor early.
    _context.after(TOOLTIP_MESSAGE_DELAY, whileExists(*plate, [](Node &old) { old.removeFromParent(); }));
}
