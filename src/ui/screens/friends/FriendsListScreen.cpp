/*
 * Shows the friends in two tabs that share one row list: all of them under letters, or the playing
 * ones by whose turn it is. A switch goes through `openTab`, then hands new entries to `show`,
 * which sets `_showsAll`. The methods that fill rows read that flag to choose between letter stubs
 * and times. A chosen friend is passed to the PvP controller.
 */
#include "ui/screens/friends/FriendsListScreen.h"

#include "clips/Clips.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/texts/TranslationManager.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/widgets/textField.h"
#include "util/UIUtils.h"

namespace {

// The values are frames of the row's drawing. Their order must follow the drawing, and differs
// from the order of the sections in `playingFriends`.
enum Status { CHALLENGE_NOW = 1, THEIR_TURN, YOUR_TURN };

Status statusOf(const Friend &person) {
    return !person.isPlayingAgainstUser ? CHALLENGE_NOW : person.isWaitingForHisTurn ? THEIR_TURN : YOUR_TURN;
}

} // namespace

// A null list must be replaced before it goes on, as the base reads through it at once.
FriendsListScreen::FriendsListScreen(FriendList friends)
    : FriendsListScreen("FBHeader", "FBFooter",
                        friends ? std::move(friends) : FriendList(Game::instance().session.friendsArray)) {}

FriendsListScreen::FriendsListScreen(const QByteArray &header, const QByteArray &tabs, FriendList friends)
    : FriendsPage(header, std::move(friends), "FBListItem")
    , _tabs(Clips::make(tabs)) {
    constexpr double SHADOW_OF_THE_HEADER = 8;
    setTitle("FRIENDS_TITLE");
    fill(*_tabs, {{"allButton.textfield", "ALL_FRIENDS_BTN"}, {"inviteButton.textfield", "PLAYING_FRIENDS_BTN"}});
    onTap(*_tabs, {{"allButton", [this] { openAll(); }}, {"inviteButton", [this] { openPlaying(); }}});
    _tabs->y = _header->canvas().height() - SHADOW_OF_THE_HEADER;
    // Index 0 puts the tabs behind the rest of the header.
    _header->add(_tabs, 0);
    // With a header of 100 and tabs of 60 units, the tabs begin at 92 and the list at 152.
    placeList(_tabs->y + _tabs->canvas().height());
    openAll();
}

void FriendsListScreen::openAll() {
    openTab("allButton");
    FriendsPage::showAll();
}

void FriendsListScreen::openPlaying() {
    openTab("inviteButton");
    const FriendEntries entries = playingFriends(_friends);
    // `openTab` has removed a former message, so there is one at most. `show` still runs without
    // entries, to take away the rows of the other tab.
    if (entries.empty())
        _content->add(_nobody = nobody());
    show(entries, false);
}

void FriendsListScreen::openTab(const QByteArray &name) {
    for (const char *const tab : {"allButton", "inviteButton"})
        _tabs->child<Clip>(tab)->gotoAndStop(tab == name ? 2 : 1);
    if (const NodePtr former = std::exchange(_nobody, nullptr))
        former->removeFromParent();
}

NodePtr FriendsListScreen::nobody() {
    constexpr double WIDTH = 500, MIDDLE = UIUtils::DEFAULT_WIDTH / 2.;
    const auto group = std::make_shared<Node>();
    const auto message =
        textField({.font = "Sansation Bold", .size = 38, .color = Qt::white, .alignment = Qt::AlignHCenter}, {}, {});
    message->setWordWrap(true);
    message->setSize({WIDTH, 250});
    message->x = MIDDLE - WIDTH / 2;
    message->y = 200;
    TranslationManager::setText(message.get(), "NO_FRIENDS_PLAYING");
    group->add(message);

    const auto button = Clips::make("GoButton484x80");
    button->x = MIDDLE - button->canvas().width() / 2;
    button->y = 460;
    fill(*button, {{"textfield", "INVITE_TOOLTIP_TITLE"}});
    onTap(*button, "", [this] { invite(); });
    group->add(button);
    return group;
}

void FriendsListScreen::invite() {
    Game &game = Game::instance();
    game.trackerManager->logEvent(AnalyticsConstants::FACEBOOK_PLAYING_FRIENDS_INVITE_CLICKED_EVENT);
    game.shareController->inviteFriendsFromFacebook({}, {});
}

void FriendsListScreen::showStubs(FBListItem &row) const {
    for (const char *const stub : {"stub", "headerStub"}) // they carry the letters
        row.child(stub)->visible = _showsAll;
}

void FriendsListScreen::fillTitle(FBListItem &row, const QString &title) const {
    FriendsPage::fillTitle(row, title);
    showStubs(row);
    if (_showsAll)
        return;
    row.child("playedTop")->visible = true;
    fill(row, {{"playedTop", "LAST_PLAYED"}});
}

void FriendsListScreen::fillFriend(FBListItem &row, const Friend &person) const {
    static const std::map<Status, const char *> LABEL{
        {CHALLENGE_NOW, "CHALLENGE_NOW"}, {THEIR_TURN, "THEIR_TURN_LABEL"}, {YOUR_TURN, "TAKE_YOUR_TURN"}};
    const Status status = statusOf(person);
    row.gotoAndStop(status);
    row.convertToFriendState();
    showStubs(row);
    row.child("arrow")->visible = false;
    // While a friend has to move, a tap on the row does nothing. Set for the other states too, as
    // a row may have shown another friend before.
    setTappable(row, status != THEIR_TURN);
    write(row, "friendsName", person.getPlayingName());
    fill(row, {{"text", LABEL.at(status)}});
    PlayerPicture::of(person).showIn(*row.child<Clip>("friendsPicture"));

    const auto time = timeOf(person);
    // A known time takes the place of the status: the text goes, and the name moves from 16 to 30.
    // Text and name are set in both cases, so neither depends on what the row showed before.
    row.child("text")->visible = !time;
    row.child("friendsName")->y = time ? NAME_ALONE : NAME_ABOVE_STATUS;
    if (!time)
        return;
    row.child("playedBottom")->visible = true;
    write(row, "playedBottom", time->text);
    row.child<Text>("playedBottom")->setColor(time->color);
}

std::optional<FriendsListScreen::Time> FriendsListScreen::timeOf(const Friend &person) const {
    static const std::map<Status, const char *> COLOR{
        {CHALLENGE_NOW, "#869FC5"}, {THEIR_TURN, "#A0B0BB"}, {YOUR_TURN, "#9FBD38"}};
    // The tab with all friends shows the status instead, and a value of 0 or less means that no
    // time is known.
    if (_showsAll || person.lastConnection <= 0)
        return {};
    // The clock counts in milliseconds, `lastConnection` in seconds: 1,000,000 and 940 give 60
    // seconds.
    return Time{timeSincePlayed(World::current().clock.wallTime() / 1000 - qint64(person.lastConnection)),
                COLOR.at(statusOf(person))};
}

void FriendsListScreen::choose(const std::shared_ptr<Friend> &person) {
    Game::instance().pvpController->challengeFromFriendList(person);
}
