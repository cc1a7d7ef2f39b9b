/*
 * Lays a long list of rows over a painted ground, with a strip of letters at the right that
 * scrolls to a section. Derived screens call `placeList` for the geometry and `show` for the
 * entries; the rows then call back into `fillTitle`, `fillFriend` and `choose`. Fills, taps and
 * heights look up their line in `_entries` by its index.
 */
#include "ui/screens/friends/FriendsPage.h"

#include "platform/display/rectangle.h"
#include "ui/fill.h"
#include "util/UIUtils.h"

// `_all` is built from `_friends`, so `_friends` must stay declared before it, and the list must
// not be null.
FriendsPage::FriendsPage(const QByteArray &header, FriendList friends, const QByteArray &row)
    : PageScreen(header)
    , _friends(std::move(friends))
    , _all(_friends)
    , _row(row)
    , _letters(std::make_shared<LetterStrip>(FriendAlphabet::LETTERS, [this](QChar letter) { goToLetter(letter); })) {
    add(_ground, 1); // over the curtain
    add(_stubs, 2);
    add(_margin);
    add(_letters);
    _content->add(_list);
    _scroller.paddingBottom = 0;
}

void FriendsPage::placeList(double top, double footerHeight) {
    constexpr double STUBS = 568; // of the rows
    const double scale = UIUtils::scaleRatio(), left = STUBS * UIUtils::widthRatio();
    _content->y = top * UIUtils::widthRatio();
    _footerHeight = footerHeight * UIUtils::widthRatio();
    const double room = UIUtils::stageHeight() - _content->y - _footerHeight;
    QLinearGradient petrol(0, _content->y, 0, _content->y + room);
    petrol.setColorAt(0, "#0A394B");
    petrol.setColorAt(1, "#072B38");
    _ground->draw(rectangle({0, _content->y, double(UIUtils::stageWidth()), room}), petrol);
    _stubs->draw(rectangle({left, _content->y, UIUtils::stageWidth() - left, room}), QColor("#E8F0F4"));
    _margin->clear();
    _margin->draw(rectangle({left, _content->y, UIUtils::stageWidth() - left, room}), Qt::transparent);
    QPen perforation(QColor("#A9BBC6"), 4 * UIUtils::widthRatio(), Qt::CustomDashLine, Qt::RoundCap);
    // Dashes are measured in pen widths. With a pen of 4 units a dash is 0.1 long, which the round
    // caps turn into a dot about 4 across, and the period of 2.5 widths sets the dots 10 apart.
    perforation.setDashPattern({0.025, 2.475});
    QPainterPath edge(QPointF(left + 2 * UIUtils::widthRatio(), _content->y));
    edge.lineTo(edge.currentPosition() + QPointF(0, room));
    _stubs->draw(edge, Qt::NoBrush, perforation);
    _letters->scaleX = _letters->scaleY = std::min(scale, room / _letters->height());
    _letters->x = UIUtils::stageWidth() - _letters->width() - 5 * scale;
    _letters->y = _content->y + (room - _letters->height()) / 2;
}

void FriendsPage::show(const FriendEntries &entries, bool isAll) {
    // Both members must be set before the list is shown, since the callbacks that fill its rows
    // read them.
    _entries = entries;
    _showsAll = isAll;
    _stubs->visible = _margin->visible = _letters->visible = isAll && !entries.empty();
    _list->show(
        {.count = int(_entries.size()),
         .drawing = _row,
         .fill = [this](Clip &row, int entry) { fillRow(static_cast<FBListItem &>(row), _entries[size_t(entry)]); },
         .taps = {{"",
                   [this](int entry) {
                       if (const auto person = _entries[size_t(entry)].person)
                           choose(person);
                   }}},
         .height =
             [this](int entry) {
                 return _entries[size_t(entry)].person ? FBListItem::FRIEND_STATE_HEIGHT
                                                       : FBListItem::LETTER_STATE_HEIGHT;
             }});
    _scroller.setContentRect({});
    _scroller.scrollToTop();
}

void FriendsPage::fillRow(FBListItem &row, const FriendEntry &entry) const {
    // Both start hidden for titles and friends alike, so the overrides need only switch on what
    // they use.
    for (const char *const time : {"playedBottom", "playedTop"})
        row.child(time)->visible = false;
    if (entry.person)
        return fillFriend(row, *entry.person);
    row.convertToLetterState();
    fillTitle(row, entry.title);
}

void FriendsPage::fillTitle(FBListItem &row, const QString &title) const {
    write(row, "letter", title);
}

void FriendsPage::goToLetter(QChar letter) {
    const auto section = _all.sections.find(letter);
    if (section == _all.sections.end() || !_content->window)
        return;
    // A section near the end can't come to the top: with 3000 of content in a window of 1000, one
    // at 2600 scrolls to 2000. Content shorter than the window makes `last` negative; it is raised
    // to 0, as `std::clamp` needs its limits in order.
    const double last = _scroller.contentRect().bottom() - _content->window->height();
    _scroller.scrollTo({0, std::clamp(_list->topOf(section->second), 0., std::max(last, 0.))});
}
