#pragma once
#include "logic/interstitials/Interstitial.h"
#include "ui/screens/Screen.h"

class Clip;

// A page between two quizzes. The game goes on as soon as the player leaves it, by the key in its corner or the Back
// key, if the page has not led somewhere else by then.
class InterstitialScreen : public Screen {
protected:
    explicit InterstitialScreen(const Interstitial &interstitial);

    // A drawing for the whole page, in the middle of the stage.
    std::shared_ptr<Clip> show(const QByteArray &drawing);

    // The key is there from the start.
    void displayTheCloseButton();
    void hideTheCloseButton();
    void tapCloseButton();
    virtual void onClose() { finish(); }

    // Goes on, once: a page that has left the stage has no say any more. Who leads the player elsewhere right after it
    // asks for a loading screen that waits for a tap, should a quiz come next.
    void finish(bool displayDummyLoadingScreen = false);
    virtual void trackAction(const QJsonObject &properties = {}) const;

    void arrived() override;

    const Interstitial _interstitial;

private:
    const NodePtr _page = std::make_shared<Node>();
    const std::shared_ptr<Clip> _closeButton;
};
