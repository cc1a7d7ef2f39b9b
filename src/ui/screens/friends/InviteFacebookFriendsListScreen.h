#pragma once
#include "logic/challenges/InvitationBatches.h"
#include "ui/screens/friends/FriendsPage.h"

// Friends who don't play yet. The player ticks any number of them and invites them all at once.
class InviteFacebookFriendsListScreen final : public FriendsPage {
public:
    using OnInvited = std::function<void(const FacebookInvitation &)>;

    // Leaves out friends with these full names. Offers to tick as many as `autoSelect` when that is above 0.
    InviteFacebookFriendsListScreen(const QStringList &filterOut, OnInvited onFriendsInvited, int autoSelect = -1);

private:
    void refresh() override;
    void fillFriend(FBListItem &row, const Friend &person) const override;
    void choose(const std::shared_ptr<Friend> &person) override;

    void toggleAutoSelect();
    void invite();
    void inviteNext();
    void showWaiting(bool isWaiting);

    const OnInvited _onFriendsInvited;
    const int _autoSelect;
    const std::shared_ptr<Clip> _footer;
    std::vector<std::shared_ptr<Friend>> _selected, _autoSelected;
    std::optional<InvitationBatches> _batches; // while they are sent
};
