#include "ui/screens/friends/FriendsListScreen.h"

#include "clips/Clips.h"
#include "clips/FBListItem.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/texts/TranslationManager.h"
#include "platform/display/rectangle.h"
#include "ui/fill.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/widgets/textField.h"
#include "util/UIUtils.h"

namespace {

constexpr QColor FACEBOOK_BLUE(0x3E, 0x53, 0x91);
constexpr double NAME_ABOVE_STATUS = 16, NAME_ALONE = 30;

enum Status { CHALLENGE_NOW = 1, THEIR_TURN, YOUR_TURN };

Status statusOf(const Friend &person) {
    return !person.isPlayingAgainstUser ? CHALLENGE_NOW : person.isWaitingForHisTurn ? THEIR_TURN : YOUR_TURN;
}

} // namespace

FriendsListScreen::FriendsListScreen(FriendList friends)
    : FriendsListScreen("FBHeader", "FBFooter",
                        friends ? std::move(friends) : FriendList(Game::instance().session.friendsArray),
                        FACEBOOK_BLUE) {}

FriendsListScreen::FriendsListScreen(const QByteArray &header, const QByteArray &tabs, FriendList friends,
                                     QColor ground)
    : PageScreen(header)
    , _friends(std::move(friends))
    , _all(_friends)
    , _tabs(Clips::make(tabs))
    , _letters(std::make_shared<LetterStrip>(FriendAlphabet::LETTERS, [this](QChar letter) { goToLetter(letter); })) {
    constexpr double SHADOW_OF_THE_HEADER = 8, TINT = 0.35;
    setTitle("FRIENDS_TITLE");
    fill(*_tabs, {{"allButton.textfield", "ALL_FRIENDS_BTN"}, {"inviteButton.textfield", "PLAYING_FRIENDS_BTN"}});
    onTap(*_tabs, {{"allButton", [this] { showAll(); }}, {"inviteButton", [this] { showPlaying(); }}});
    _tabs->y = _header->canvas().height() - SHADOW_OF_THE_HEADER;
    _header->add(_tabs, 0);
    _content->y = (_tabs->y + _tabs->canvas().height()) * UIUtils::widthRatio();

    const double scale = UIUtils::scaleRatio(), room = UIUtils::stageHeight() - _content->y;
    constexpr double STUBS = 568; // of the rows
    const double left = STUBS * UIUtils::widthRatio();
    _stubs->draw(rectangle({left, _content->y, UIUtils::stageWidth() - left, room}), QColor("#E8F0F4"));
    _letters->scaleX = _letters->scaleY = scale;
    _letters->x = UIUtils::stageWidth() - _letters->width() - 5 * scale;
    _letters->y = _content->y + (room - _letters->height()) / 2;
    const NodePtr tint = MobileUIUtils::createDefaultBackground(ground);
    tint->alpha = TINT;
    add(tint, 1); // over the curtain
    add(_stubs, 2);
    _scroller.paddingBottom = 0;
    add(_letters);
    showAll();
}

void FriendsListScreen::showAll() {
    show(_all.entries, true);
}

void FriendsListScreen::showPlaying() {
    show(playingFriends(_friends), false);
}

void FriendsListScreen::show(const FriendEntries &entries, bool isAll) {
    _entries = entries;
    _showsAll = isAll;
    _stubs->visible = _letters->visible = isAll && !entries.empty();
    _tabs->child<Clip>("allButton")->gotoAndStop(isAll ? 2 : 1);
    _tabs->child<Clip>("inviteButton")->gotoAndStop(isAll ? 1 : 2);
    _content->removeChildren();
    if (entries.empty() && !isAll)
        showNobody();
    _content->add(_list);
    _list->show(
        {.count = int(_entries.size()),
         .drawing = "FBListItem",
         .fill = [this](Clip &row, int entry) { fillRow(static_cast<FBListItem &>(row), _entries[size_t(entry)]); },
         .taps = {{"", [this](int entry) { challenge(entry); }}},
         .height =
             [this](int entry) {
                 return _entries[size_t(entry)].person ? FBListItem::FRIEND_STATE_HEIGHT
                                                       : FBListItem::LETTER_STATE_HEIGHT;
             }});
    _scroller.setContentRect({});
    _scroller.scrollToTop();
}

void FriendsListScreen::showNobody() {
    constexpr double WIDTH = 500, MIDDLE = UIUtils::DEFAULT_WIDTH / 2.;
    const auto message =
        textField({.font = "Sansation Bold", .size = 38, .color = Qt::white, .alignment = Qt::AlignHCenter}, {}, {});
    message->setWordWrap(true);
    message->setSize({WIDTH, 250});
    message->x = MIDDLE - WIDTH / 2;
    message->y = 200;
    TranslationManager::setText(message.get(), "NO_FRIENDS_PLAYING");
    _content->add(message);

    const auto button = Clips::make("GoButton484x80");
    button->x = MIDDLE - button->canvas().width() / 2;
    button->y = 460;
    fill(*button, {{"textfield", "INVITE_TOOLTIP_TITLE"}});
    onTap(*button, "", [this] { invite(); });
    _content->add(button);
}

void FriendsListScreen::invite() {
    Game &game = Game::instance();
    game.trackerManager->logEvent(AnalyticsConstants::FACEBOOK_PLAYING_FRIENDS_INVITE_CLICKED_EVENT);
    game.shareController->inviteFriendsFromFacebook({}, {});
}

void FriendsListScreen::fillRow(FBListItem &row, const FriendEntry &entry) const {
    for (const char *const time : {"playedBottom", "playedTop"})
        row.child(time)->visible = false;
    for (const char *const stub : {"stub", "headerStub"}) // they carry the letters
        row.child(stub)->visible = _showsAll;
    if (entry.person)
        return showFriend(row, *entry.person);
    row.convertToLetterState();
    write(row, "letter", entry.title);
    if (!_showsAll) {
        row.child("playedTop")->visible = true;
        fill(row, {{"playedTop", "LAST_PLAYED"}});
    }
}

void FriendsListScreen::showFriend(FBListItem &row, const Friend &person) const {
    static const std::map<Status, const char *> LABEL{
        {CHALLENGE_NOW, "CHALLENGE_NOW"}, {THEIR_TURN, "THEIR_TURN_LABEL"}, {YOUR_TURN, "TAKE_YOUR_TURN"}};
    static const std::map<Status, const char *> TIME_COLOR{
        {CHALLENGE_NOW, "#869FC5"}, {THEIR_TURN, "#A0B0BB"}, {YOUR_TURN, "#9FBD38"}};
    const Status status = statusOf(person);
    row.gotoAndStop(status);
    row.convertToFriendState();
    setTappable(row, status != THEIR_TURN);
    write(row, "friendsName", person.getPlayingName());
    fill(row, {{"text", LABEL.at(status)}});
    PlayerPicture::of(person).showIn(*row.child<Clip>("friendsPicture"));

    const bool tellsTime = !_showsAll && person.lastConnection > 0;
    row.child("text")->visible = !tellsTime;
    row.child("friendsName")->y = tellsTime ? NAME_ALONE : NAME_ABOVE_STATUS;
    if (!tellsTime)
        return;
    Text &time = *row.child<Text>("playedBottom");
    time.visible = true;
    write(row, "playedBottom",
          timeSincePlayed(World::current().clock.wallTime() / 1000 - qint64(person.lastConnection)));
    time.setColor(TIME_COLOR.at(status));
}

void FriendsListScreen::challenge(int entry) const {
    if (const auto person = _entries[size_t(entry)].person)
        Game::instance().pvpController->challengeFromFriendList(person);
}

void FriendsListScreen::goToLetter(QChar letter) {
    const auto section = _all.sections.find(letter);
    if (section == _all.sections.end() || !_content->window)
        return;
    const double last = _scroller.contentRect().bottom() - _content->window->height();
    _scroller.scrollTo({0, std::clamp(_list->topOf(section->second), 0., std::max(last, 0.))});
}
