/*
 * Builds the cards around one shared data object and keeps one of them on show. After the first, a
 * change of card goes through slide(), which empties `_current`, moves both cards for a few frames
 * and ends in showCurrent(), which sets it again. In between, further slides, the way back and
 * errors find no current card and do nothing. The way back is worked out from the card on show and
 * not from a history.
 */
#include "ui/screens/welcome/WelcomeScreen.h"

#include "clips/Clips.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/screens/ICurrentScreen.h"
#include "platform/device/DeviceFacts.h"
#include "platform/input/Keyboard.h"
#include "ui/backKey.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "ui/screens/welcome/CreateUserWithFacebookDisplay.h"
#include "ui/screens/welcome/ForgotPasswordDisplay.h"
#include "ui/screens/welcome/LogInEmailDisplay.h"
#include "ui/screens/welcome/RefuseFbPermissionDisplay.h"
#include "ui/screens/welcome/SignUpEmailDisplay.h"
#include "ui/screens/welcome/SignUpEmailTrialDisplay.h"
#include "ui/screens/welcome/WelcomeBackDisplay.h"
#include "ui/screens/welcome/WelcomeDisplay.h"
#include "ui/screens/welcome/WelcomeTrialDisplay.h"
#include "ui/widgets/topBanner.h"
#include "util/UIUtils.h"

WelcomeScreen::WelcomeScreen(const QString &currentLogin)
    : _banner(topBanner())
    , _backButton(Clips::make("BackButton")) {
    _data->login = currentLogin;
    // The member is read at the tap, so the card may be made after this action is handed out.
    const auto showSignUp = [this] { slide(_signupWithEmail, LEFT); };
    if (GameConstants::instance().isTrial) {
        _signUpChoice = std::make_shared<WelcomeTrialDisplay>(_data, showSignUp);
        _signupWithEmail = std::make_shared<SignUpEmailTrialDisplay>(_data);
    } else {
        _signUpChoice = std::make_shared<WelcomeDisplay>(_data, showSignUp, [this] { slide(_returningUser, LEFT); });
        _signupWithEmail = std::make_shared<SignUpEmailDisplay>(_data);
    }
    _returningUser = std::make_shared<LogInEmailDisplay>(_data, [this] { slide(_forgotPassword, LEFT); });
    _forgotPassword = std::make_shared<ForgotPasswordDisplay>(_data);
    _createUserWithFacebook = std::make_shared<CreateUserWithFacebookDisplay>(_data);
    _permissionRefused = std::make_shared<RefuseFbPermissionDisplay>(_data, [this] { showChoice(); });

    const double scale = UIUtils::scaleRatio();
    _cards->scaleX = _cards->scaleY = _backButton->scaleX = _backButton->scaleY = scale;
    // Puts the point (304, 355) of the design at the centre of the stage. On a stage 1000 wide at
    // scale 0.5, x is 500 - 152 = 348.
    _cards->x = UIUtils::stageWidth() / 2. - 304 * scale;
    _cards->y = UIUtils::stageHeight() / 2. - 355 * scale;
    _backButton->x = 21 * scale;
    _backButton->y = 4 * scale;
    _backButton->on(Event::CLICK, [this] { goBack(); });
    MobileUIUtils::addCurtainBackground(*this);
    for (const NodePtr &part : {_cards, _banner, _backButton})
        add(part);
    showCurrent(_signUpChoice);
}

void WelcomeScreen::refresh() {
    registerBackButtonForAndroid(_context, [this] {
        if (!Game::instance().currentScreen.isLoading()) // a log-in goes on
            goBack();
    });
    // From the first touch on, accounts that are found late are no longer offered.
    _context.on(UIUtils::stage(), Event::DOWN, [this] { _isTouched = true; });
}

void WelcomeScreen::goBack() {
    // hasClickEnabled() comes last because a yes starts the delay and plays the sound. Without a
    // way back neither should happen.
    if (const Card before = cardBefore(_current); before && _data->hasClickEnabled())
        slide(before, RIGHT);
}

WelcomeScreen::Card WelcomeScreen::cardBefore(const Card &card) const {
    // The card is null during a slide, which counts as no way back.
    if (!card || card == _signUpChoice || card == _potentialAccounts)
        return nullptr;
    if (card == _forgotPassword)
        return _returningUser;
    // The accounts, while they are offered, take the place of the first choice as the start.
    return _potentialAccounts ? _potentialAccounts : _signUpChoice;
}

void WelcomeScreen::showChoice() {
    slide(_signUpChoice, RIGHT);
    // From here on the way back leads to the first choice. The old card is still among the
    // children of `_cards`, so it outlives its own tap handler, which may be what called this.
    _potentialAccounts = nullptr;
}

void WelcomeScreen::showSignupWithEmailScreen(const QString &email) {
    if (!email.isEmpty())
        _data->email = email;
    // It comes in as a step forward from the first choice and as a step back from other cards.
    slide(_signupWithEmail, _current == _signUpChoice ? LEFT : RIGHT);
}

void WelcomeScreen::showReturningUser(const QString &suggestedEmail, bool transitionFromTheRight) {
    if (!suggestedEmail.isEmpty())
        _data->email = suggestedEmail;
    slide(_returningUser, transitionFromTheRight ? RIGHT : LEFT);
}

void WelcomeScreen::onCreationError(const QString &errorType) {
    if (_current)
        _current->onCreationError(errorType);
}

void WelcomeScreen::showCreateUserWithFacebook(const QString &email) {
    // An empty address replaces the known one here, unlike in the two methods above.
    _data->email = email;
    slide(_createUserWithFacebook, LEFT);
}

void WelcomeScreen::showPermissionRefused() {
    slide(_permissionRefused, LEFT);
}

void WelcomeScreen::showPotentialAccounts(const std::vector<LumoPotentialAccount *> &users) {
    if (users.empty() || _current != _signUpChoice || _isTouched || GameConstants::instance().isTrial)
        return; // nothing moves away under the finger
    _potentialAccounts = std::make_shared<WelcomeBackDisplay>(_data, users, [this] { showChoice(); });
    slide(_potentialAccounts, LEFT);
}

void WelcomeScreen::slide(const Card &next, int direction) {
    // A request during a slide is dropped and not kept for later.
    if (!_current || next == _current)
        return;
    const Card last = std::exchange(_current, nullptr);
    Keyboard::instance().clearFocus();
    // Filled in before it is added, so it slides in with its new contents.
    next->refresh();
    _cards->add(next);
    setTappable(*_cards, false);
    // The change still waits for the next frame, and until then `_current` is empty as in a real
    // slide.
    if (DeviceFacts::instance().isNewIPad()) // it would jerk
        return void(_slide.nextFrame([=, this] { showCurrent(next); }));
    last->keptAsPicture = next->keptAsPicture = true;
    const auto move = [=, this](int frame) {
        constexpr int FRAMES = 6;
        // In the units of the cards: a stage of 900 at scale 1.5 gives 600. Going LEFT, frame 3
        // puts the last card at -300 and the next at 300, and frame 6 puts them at -600 and 0.
        const double width = UIUtils::stageWidth() / _cards->scaleX;
        last->x = direction * width * frame / FRAMES;
        next->x = last->x - direction * width;
        if (frame == FRAMES)
            showCurrent(next);
    };
    // Places the next card just outside before anything is drawn. The frames then count from 1.
    move(0);
    _slide.frame([=, frame = 0]() mutable { move(++frame); });
}

void WelcomeScreen::showCurrent(const Card &card) {
    // Ends the slide's frame callback, which would otherwise count on past the last frame.
    _slide.renew();
    _cards->removeChildren();
    _cards->add(card);
    card->x = 0;
    _slide.nextFrame([card] { card->keptAsPicture = false; }); // in its place, where this changes nothing to see
    setTappable(*_cards, true);
    // Asks about `card`, since `_current` is not set yet.
    _backButton->visible = bool(cardBefore(card));
    if (Node *const badge = _banner->child("badge")) // of the premium edition, where the way back begins
        badge->visible = card == _signUpChoice;
    _current = card;
    // Comes last, when the card is current and can be tapped.
    card->entered();
}
