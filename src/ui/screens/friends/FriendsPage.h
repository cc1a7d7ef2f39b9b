#pragma once
#include "clips/FBListItem.h"
#include "platform/display/Shape.h"
#include "ui/screens/friends/FriendEntries.h"
#include "ui/screens/friends/LetterStrip.h"
#include "ui/screens/PageScreen.h"
#include "ui/scroll/RowList.h"

// A long list of friends. Beside all of them lies an index of the letters under which they stand.
class FriendsPage : public PageScreen {
protected:
    // The rows are drawn as an `FBListItem`.
    FriendsPage(const QByteArray &header, FriendList friends, const QByteArray &row);

    // Where the list lies, in units of the design: from below the header or what hangs beneath it, to a footer.
    void placeList(double top, double footerHeight = 0);
    void showAll() { show(_all.entries, true); }
    // From its first entry.
    void show(const FriendEntries &entries, bool isAll);

    // What is in no row unless these show it: the times since the last game.
    virtual void fillTitle(FBListItem &row, const QString &title) const;
    virtual void fillFriend(FBListItem &row, const Friend &person) const = 0;
    virtual void choose(const std::shared_ptr<Friend> &person) = 0;

    const FriendList _friends;
    const std::shared_ptr<RowList> _list = std::make_shared<RowList>();
    bool _showsAll = true;

private:
    void fillRow(FBListItem &row, const FriendEntry &entry) const;
    void goToLetter(QChar letter);

    const FriendAlphabet _all;
    const QByteArray _row;
    const std::shared_ptr<LetterStrip> _letters;
    // What shows below a short list, and beneath the letters.
    const std::shared_ptr<Shape> _ground = std::make_shared<Shape>(), _stubs = std::make_shared<Shape>();
    // Over the rows: a finger that misses a letter challenges nobody.
    const std::shared_ptr<Shape> _margin = std::make_shared<Shape>();
    FriendEntries _entries;
};
