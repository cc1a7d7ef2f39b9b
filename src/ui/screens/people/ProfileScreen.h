#pragma once
#include "logic/records/ProfileId.h"
#include "ui/screens/PageScreen.h"
#include "ui/screens/people/ProfileActivity.h"
#include "ui/screens/UnstackableScreen.h"

// Who a player is, and what one can do with them. Until the details come it shows what the challenge with them tells.
class ProfileScreen final : public PageScreen, public UnstackableScreen {
public:
    using Profile = std::shared_ptr<ProfileDetails>;

    explicit ProfileScreen(ProfileId id = {}, std::shared_ptr<PvPStatus> challenge = {});

    // Those of somebody else, whom the player has looked at before, are left alone.
    void update(const Profile &profile);

    // A message to this player has arrived, or not.
    void showSendMessageSuccess();
    void showSendMessageError();

    std::any getData() const override;
    ScreenClass getClass() const override { return newScreen<ProfileScreen>; }
    void renderWithData(const std::any &data) override;

protected:
    void refresh() override;
    void departed() override;

private:
    struct Data {
        ProfileId id;
        std::shared_ptr<PvPStatus> challenge;
        Profile profile;
    };

    void fillTexts();
    void listenToTaps();
    bool isOwn() const;
    QString playerId() const;

    void show();
    void showPlayer();
    void showOnlineStatus(bool isOnline);
    void showActions();
    void showAcceptance();

    void play() const;
    void showPlate(const NodePtr &plate);

    Data _data;
    const std::shared_ptr<Clip> _view, _editButton, _loading;
    std::optional<ProfileActivity> _activity;
    QString _facebookId;
};
