/*
 * Lets the player pick one to five stars and send them, then branches on the number. choose()
 * stores the rating and swaps the disabled button for the live one, which leads to sendRate(). A
 * poor rating keeps the page open and turns it into a feedback form, whose button calls
 * sendFeedback(); a better one finishes the page, and the best ones also open the store. The
 * rating in _rate is shared by all these steps.
 */
#include "ui/screens/interstitials/RateAppCustomInterstitial.h"

#include "clips/ZefTextField.h"
#include "logic/controller/InterstitialController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/sounds/SoundManager.h"
#include "logic/texts/FontManager.h"
#include "logic/texts/TranslationManager.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/device/DeviceFacts.h"
#include "platform/input/Keyboard.h"
#include "ui/fill.h"
#include "ui/onTap.h"

namespace {

QByteArray star(int number) {
    return "star" + QByteArray::number(number);
}

// Works for the first view and the feedback panel alike, as both name their stars star1 to star5.
// A rate of 3 out of 5 sets star1 to star3 to "full" and the other two to "empty".
void showStars(const Node &view, int rate, int all) {
    for (int i = 1; i <= all; ++i)
        view.child<Clip>(star(i))->gotoAndStop(i <= rate ? "full" : "empty");
}

// On iOS and Android the rating page opens directly, with the pair of ids that matches the
// edition; elsewhere the general way to the store is used.
void openStore() {
    const DeviceFacts &device = DeviceFacts::instance();
    const bool isPremium = GameConstants::instance().isPremium;
    if (device.isiOS() || device.isAndroid())
        NativeCapabilities::instance().redirecToRating(
            isPremium ? GameConstants::PREMIUM_ITUNES_APP_ID : GameConstants::ITUNES_APP_ID,
            isPremium ? GameConstants::PREMIUM_ANDROID_APP_ID : GameConstants::ANDROID_APP_ID);
    else
        Game::instance().goToAppStore();
}

} // namespace

RateAppCustomInterstitial::RateAppCustomInterstitial(const Interstitial &interstitial)
    : InterstitialScreen(interstitial)
    , _content(show("InterstitialRateUsCustom")) {
    InterstitialManager::instance().onAskRateApp();
    fill(*_content, {{"title", "RATE_APP_INTERSTITIAL_HEADER"},
                     {"description", "RATE_APP_CUSTOM_INTERSTITIAL_DESCRIPTION"},
                     {"button.textfield", "RATE_APP_INTERSTITIAL_BUTTON"},
                     {"buttonDisabled.textfield", "RATE_APP_INTERSTITIAL_BUTTON"}});
    // Until a star is chosen only "buttonDisabled" shows, which has no tap handler. This keeps
    // sendRate() from running while _rate is still 0.
    _content->child("button")->visible = false;
    for (int i = 1; i <= STARS; ++i)
        _content->child(star(i))->on(Event::CLICK, [this, i] { choose(i); });
    onTap(*_content, "button", [this] { sendRate(); });
}

// Expects 1 to STARS, as rate - 1 is the index into the comments: 4 stars read element 3. It may
// run again for another star, and the last choice counts.
void RateAppCustomInterstitial::choose(int rate) {
    static constexpr const char *STAR_COMMENT[STARS]{"1_START_COMMENT", "2_START_COMMENT", "3_START_COMMENT",
                                                     "4_START_COMMENT", "5_START_COMMENT"};
    _rate = rate;
    fill(*_content, {{"description", STAR_COMMENT[rate - 1]}});
    showStars(*_content, rate, STARS);
    _content->child("buttonDisabled")->visible = false;
    _content->child("button")->visible = true;
}

void RateAppCustomInterstitial::sendRate() {
    // The limits make three groups: 1 and 2 ask for feedback, 3 just finishes the page, 4 and 5
    // finish it and open the store.
    constexpr int GOOD = 4, POOR = 2;
    if (_rate > POOR)
        finish(true);
    else
        askForFeedback();
    // The rating counts as given here in each case, even if the player later closes the form
    // without writing.
    InterstitialManager::instance().onRateApp();
    trackAction({{"rate", _rate}});
    if (_rate >= GOOD)
        openStore(); // last: where nothing opens it, the next screen says so
}

void RateAppCustomInterstitial::askForFeedback() {
    constexpr double ROOM = 5;
    _content->gotoAndPlay("transition");
    Clip &panel = *_content->child<Clip>("feedbackPanel");
    Text &description = *panel.child<Text>("description");
    fill(panel, {{"title", "RATE_APP_FEEDBACK_INTERSTITIAL_TITLE"}, {"button.textfield", "OK_BTN"}});
    FontManager::setFormatedText(&description,
                                 TranslationManager::getText("RATE_APP_FEEDBACK_INTERSTITIAL_DESCRIPTION"));
    // The room is part of the difference, so the condition holds just when the text is wider than
    // its field. Text of 340 in a field of 300 gives 45: the field grows to 345 and the stars
    // beside it move 45 to the right. Text of exactly 300 gives 5 and changes nothing.
    if (const double more = description.textWidth() - description.width() + ROOM; more > ROOM) {
        description.setWidth(description.width() + more);
        for (int i = 1; i <= STARS; ++i)
            panel.child(star(i))->x += more;
    }
    showStars(panel, _rate, STARS);

    auto &field = *panel.child<ZefTextField>("feedback");
    // The label stands in the input as a hint until the field gets the focus. sendFeedback()
    // compares with the same translation, so both places must use the same key.
    field.input().setText(TranslationManager::getText("RATE_APP_FEEDBACK_INTERSTITIAL_LABEL"));
    field.input().returnKey = Qt::EnterKeyDone;
    field.removeTextOnFocus = true;
    panel.child("button")->on(Event::CLICK, [this] { sendFeedback(); });
}

void RateAppCustomInterstitial::sendFeedback() {
    Clip &panel = *_content->child<Clip>("feedbackPanel");
    const QString feedback = panel.child<ZefTextField>("feedback")->input().text();
    // An empty field or the untouched hint is no feedback: nothing is sent, and the tap acts like
    // the close button.
    if (feedback.isEmpty() || feedback == TranslationManager::getText("RATE_APP_FEEDBACK_INTERSTITIAL_LABEL"))
        return tapCloseButton();
    Keyboard::instance().clearFocus();
    Game::instance().interstitialController->sendRateFeedback(feedback, _rate);
    // Turned off once the feedback is handed over, so a second tap can't send it twice.
    setTappable(*panel.child("button"), false);
    panel.gotoAndStop("thanks");
    fill(panel, {{"thanks", "RATE_APP_FEEDBACK_INTERSTITIAL_THANKS"}});
    SoundManager::play(SoundBundler::SoundButtonClick);
}
