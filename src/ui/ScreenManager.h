#pragma once
#include "logic/IScreenManager.h"
#include "platform/display/Node.h"

class Text;

// Shows pop-ups, and a notice in place of each screen that does not exist yet.
class ScreenManager final : public IScreenManager {
public:
    // Its layers lie beneath what is on the stage already.
    explicit ScreenManager(Node &stage);

    void showOneButtonPopup(const OneButtonPopup &popup) override;
    void showTwoButtonPopup(const TwoButtonPopup &popup) override;
    void showNativePopup(const TwoButtonPopup &popup) override { showTwoButtonPopup(popup); }
    void removePopup() override;

    void showPlayScreen(const HomeLists &lists) override;
    bool isPlayScreen() const override { return _isPlayScreen; }
    void showSignupScreen(const QString &currentLogin) override;
    // Nothing needs to be covered yet.
    void showLoadingScreen() override {}

    void comingSoon(const char *what) override;

private:
    void showPopup(const NodePtr &popup);

    const NodePtr _screens = std::make_shared<Node>(), _popups = std::make_shared<Node>();
    std::shared_ptr<Text> _notice;
    bool _isPlayScreen = false;
};
