/*
 * Puts two layers on the stage, screens below and pop-ups above. The calls for the play and signup
 * screens note which of them is meant and write a notice into the lower layer; pop-ups replace one
 * another in the upper one and leave the notice standing.
 */
#include "ui/ScreenManager.h"

#include "logic/Logger.h"
#include "logic/texts/TranslationManager.h"
#include "platform/text/Text.h"
#include "ui/popups/GeneralPopup.h"
#include "util/UIUtils.h"

// _screens is declared before _notice, so it exists already when the notice is added to it.
ScreenManager::ScreenManager(Node &stage)
    : _notice(_screens->addNew<Text>()) {
    stage.add(_screens, 0);
    stage.add(_popups, 1);
    // Set before there is a text, because it counts only for texts that are set later.
    _notice->setDefaultFormat(
        {.font = "Manrope", .size = 32 * UIUtils::scaleRatio(), .color = Qt::white, .alignment = Qt::AlignHCenter});
    _notice->setWordWrap(true);
    _notice->setSize({UIUtils::stageWidth() * 0.8, UIUtils::stageHeight() / 3.});
    // A tenth on either side of a width of 0.8 centres it.
    _notice->x = UIUtils::stageWidth() * 0.1;
    _notice->y = UIUtils::stageHeight() / 3.;
}

void ScreenManager::removePopup() {
    _popups->removeChildren();
}

void ScreenManager::showPopup(const NodePtr &popup) {
    // Empties the layer, so that one pop-up at most is shown at a time.
    removePopup();
    _popups->add(popup);
}

void ScreenManager::showOneButtonPopup(const OneButtonPopup &popup) {
    showPopup(std::make_shared<GeneralPopup>(popup));
}

void ScreenManager::showTwoButtonPopup(const TwoButtonPopup &popup) {
    showPopup(std::make_shared<GeneralPopup>(popup));
}

void ScreenManager::showPlayScreen(const HomeLists &lists) {
    _isPlayScreen = true;
    comingSoon("showPlayScreen");
}

void ScreenManager::showSignupScreen(const QString &currentLogin) {
    _isPlayScreen = false;
    comingSoon("showSignupScreen");
}

void ScreenManager::comingSoon(const char *what) {
    Logger::info("Coming soon", what);
    _notice->setText(TranslationManager::getText("COMING_SOON_TITLE") + '\n' +
                     TranslationManager::getText("COMING_SOON_DESC"));
}
