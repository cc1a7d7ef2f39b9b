#pragma once
#include "platform/display/Shape.h"
#include "ui/screens/friends/FriendEntries.h"
#include "ui/screens/friends/LetterStrip.h"
#include "ui/screens/PageScreen.h"
#include "ui/scroll/RowList.h"

class FBListItem;

// The friends of the player: all of them by their names, or those who play already. A tap on one begins a game.
class FriendsListScreen : public PageScreen {
public:
    // Those of the social network when none are given.
    explicit FriendsListScreen(FriendList friends = nullptr);

protected:
    FriendsListScreen(const QByteArray &header, const QByteArray &tabs, FriendList friends, QColor ground);

    void showAll();
    // What the button does that stands where nobody plays.
    virtual void invite();

private:
    void showPlaying();
    void show(const FriendEntries &entries, bool isAll);
    void showNobody();

    void fillRow(FBListItem &row, const FriendEntry &entry) const;
    void showFriend(FBListItem &row, const Friend &person) const;
    void challenge(int entry) const;
    void goToLetter(QChar letter);

    const FriendList _friends;
    const FriendAlphabet _all;
    const std::shared_ptr<Clip> _tabs;
    const std::shared_ptr<RowList> _list = std::make_shared<RowList>();
    const std::shared_ptr<LetterStrip> _letters;
    const std::shared_ptr<Shape> _stubs = std::make_shared<Shape>(); // beneath the letters, also below a short list
    FriendEntries _entries;
    bool _showsAll = true;
};
