/*
 * Replaces the quiz by its result, at once or after loading is done, and opens movie trailers.
 */
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/play/PlayQuizScreen.h"
#include "ui/screens/result/openTrailer.h"
#include "ui/screens/result/QuizResultScreen.h"

void ScreenManager::showResultScreen(const std::shared_ptr<QuizManager> &quiz,
                                     const std::shared_ptr<NewHighscore> &newHighscore, bool isChatFiltered,
                                     bool waitForLoadingDone) {
    const auto loading = current<PlayQuizScreen>();
    // With waitForLoadingDone set, a current PlayQuizScreen is just told to wait and stays. A
    // later call without the flag replaces it. If a result already shows, a repeated call changes
    // nothing.
    if (loading && waitForLoadingDone) // which then asks for it again
        loading->waitForLoadingDoneToDisplayResultScreen();
    else if (!current<QuizResultScreen>())
        replaceScreen<QuizResultScreen>(quiz, newHighscore);
}

void ScreenManager::showYouTubePopUp(const std::shared_ptr<const Movie> &movie, Callback onClosed) {
    // The movie must not be null. onClosed runs as soon as openTrailer() returns, and an empty one
    // is skipped.
    openTrailer(*movie);
    if (onClosed)
        onClosed();
}
