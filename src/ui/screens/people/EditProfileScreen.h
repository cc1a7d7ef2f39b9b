#pragma once
#include "clips/ZefTextField.h"
#include "logic/records/ProfileDetails.h"
#include "ui/screens/PageScreen.h"

// What others read of the player: the username, and a few words of their own.
class EditProfileScreen final : public PageScreen {
public:
    static constexpr int MAX_CHARACTERS_FOR_DESCRIPTION = 150;

    explicit EditProfileScreen(std::shared_ptr<ProfileDetails> profile);

private:
    void refresh() override;

    void setUpHeader();
    void showDescription(); // all of it, and how long it is
    void save();

    const std::shared_ptr<ProfileDetails> _profile;
    const std::shared_ptr<Clip> _view;
    ZefTextField &_username, &_description;
};
