#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/result/QuizResultScreen.h"

void ScreenManager::showResultScreen(const std::shared_ptr<QuizManager> &quiz,
                                     const std::shared_ptr<NewHighscore> &newHighscore, bool isChatFiltered,
                                     bool waitForLoadingDone) {
    if (!current<QuizResultScreen>())
        replaceScreen<QuizResultScreen>(quiz, newHighscore);
}
