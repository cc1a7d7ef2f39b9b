#pragma once
#include "ui/screens/friends/FriendsPage.h"

// The friends of the player: all of them by their names, or those who play already. A tap on one begins a game.
class FriendsListScreen : public FriendsPage {
public:
    // Those of the social network when none are given.
    explicit FriendsListScreen(FriendList friends = nullptr);

protected:
    FriendsListScreen(const QByteArray &header, const QByteArray &tabs, FriendList friends);

    void openAll();
    // What the button does that stands where nobody plays.
    virtual void invite();

    // How long ago a friend has played, in the colour of whose turn it is; nothing where the list doesn't tell.
    struct Time {
        QString text;
        QColor color;
    };
    std::optional<Time> timeOf(const Friend &person) const;
    // The part of a row that carries the letters.
    void showStubs(FBListItem &row) const;
    static constexpr double NAME_ABOVE_STATUS = 16, NAME_ALONE = 30;

    void fillTitle(FBListItem &row, const QString &title) const override;
    void fillFriend(FBListItem &row, const Friend &person) const override;
    void choose(const std::shared_ptr<Friend> &person) override;

private:
    void openPlaying();
    void openTab(const QByteArray &name);
    NodePtr nobody();

    const std::shared_ptr<Clip> _tabs;
    NodePtr _nobody; // in place of an empty list
};
