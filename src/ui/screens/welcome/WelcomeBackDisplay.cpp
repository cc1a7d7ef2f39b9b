/*
 * Offers up to two accounts as buttons with name and picture, and a tap logs in with the account.
 * Those after the second are left out. A last line leads away through `discard`. The list must
 * hold at least one account, which the welcome screen checks before it builds the card, and the
 * accounts must live as long as the buttons, which refer to them.
 */
#include "ui/screens/welcome/WelcomeBackDisplay.h"

#include "logic/controller/MobileAuthController.h"
#include "logic/Game.h"
#include "logic/pictures/PictureManager.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/account/LumoSdkFeedback.h"
#include "lumosdk/services/login/LumoPotentialAccount.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/lineUp.h"
#include "ui/pictures/intoHolder.h"
#include "ui/writeName.h"

namespace {

// Nobody remembers the name that the platform has given them.
QString knownNameOf(const LumoPotentialAccount &account) {
    const QString name = account.displayName();
    // The validation doubles as a test here: a name that it reports as reserved counts as given by
    // the platform. The address then stands in, unless there is none.
    const bool isGiven =
        AccountService::instance().validateUsername(name) == LumoSdkFeedback::USERNAME_LUMO__RESERVED_ERROR;
    return isGiven && !account.email().isEmpty() ? account.email() : name;
}

} // namespace

WelcomeBackDisplay::WelcomeBackDisplay(SharedData data, const std::vector<LumoPotentialAccount *> &accounts,
                                       std::function<void()> discard)
    : WelcomeCard("AuthWelcomeBackScreenMC", std::move(data)) {
    fill(*_view, {{"welcomeText", "WELCOME"},
                  {"areYouTextfield", "ARE_YOU_LABEL"},
                  {"notYou", "NOT_YOU_LABEL"},
                  {"tapHere", "TAP_HERE_BTN"}});
    // After the texts are filled in, so that the pair is centred with the widths it will have.
    lineUp({_view->child("notYou"), _view->child("tapHere")}, 4, _view->canvas().width() / 2);
    onTap("tapHere", std::move(discard));

    offer("account1Button", *accounts[0]);
    if (accounts.size() > 1)
        offer("account2Button", *accounts[1]);
    else
        makeRoomForOne();
}

// It takes the lower place, and what stands above follows.
void WelcomeBackDisplay::makeRoomForOne() {
    Node &first = *_view->child("account1Button"), &second = *_view->child("account2Button");
    // Measured before anything moves. With the buttons at 300 and 400 the distance is 100: the
    // first button and its question go down by 100, the welcome by 50 and the background by 30.
    const double distance = second.y - first.y;
    second.visible = false;
    for (const auto &[part, share] : {std::pair("account1Button", 1.),
                                      {"areYouTextfield", 1.},
                                      {"welcomeText", 0.5},
                                      {"welcomBackBackground", 0.3}})
        _view->child(part)->y += distance * share;
}

void WelcomeBackDisplay::offer(const QByteArray &name, const LumoPotentialAccount &account) {
    Node &button = *_view->child(name);
    writeName(button, "textfield", knownNameOf(account));
    // Keeps a reference and no copy of the account.
    onTap(name, [&account] { Game::instance().mobileAuthController->loginWithPotentialAccount(account); });
    const auto picture = button.addNew<Node>();
    picture->x = 10;
    picture->y = 5;
    // Without an address for the picture the holder stays empty, and the button works all the
    // same.
    if (const QString url = account.pictureURL(); !url.isEmpty())
        PictureManager::loadPlayerPicture(url, url, intoHolder(*picture, {70, 70}));
}
