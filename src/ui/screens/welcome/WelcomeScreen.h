#pragma once
#include "ui/screens/Screen.h"
#include "ui/screens/welcome/WelcomeScreenData.h"

class LumoPotentialAccount;
class WelcomeCard;

// Where a player without an account comes in. Its displays slide past each other under the name of the game.
class WelcomeScreen final : public Screen {
public:
    explicit WelcomeScreen(const QString &currentLogin = {});

    void showSignupWithEmailScreen(const QString &email);
    void showReturningUser(const QString &suggestedEmail, bool transitionFromTheRight);
    void onCreationError(const QString &errorType);
    void showCreateUserWithFacebook(const QString &email);
    void showPermissionRefused();
    // Accounts that were used on this device. They are offered while the player has not chosen a way yet.
    void showPotentialAccounts(const std::vector<LumoPotentialAccount *> &users);

private:
    using Card = std::shared_ptr<WelcomeCard>;
    static constexpr int LEFT = -1, RIGHT = 1;

    void refresh() override;
    void goBack() override;
    // None when there is no way back.
    Card cardBefore(const Card &card) const;
    void showChoice();

    // The current display leaves in this direction. While one does, no other can.
    void slide(const Card &next, int direction);
    void showCurrent(const Card &card);

    const std::shared_ptr<WelcomeScreenData> _data = std::make_shared<WelcomeScreenData>();
    const NodePtr _banner, _cards = std::make_shared<Node>();
    NodePtr _backButton;
    Card _signUpChoice, _signupWithEmail, _returningUser, _forgotPassword, _createUserWithFacebook, _permissionRefused;
    Card _potentialAccounts; // none once the player is somebody else
    Card _current;           // none during a slide
    bool _isTouched = false;
    Context _slide{this};
};
