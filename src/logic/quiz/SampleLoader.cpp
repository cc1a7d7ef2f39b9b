/*
 * Hands one clip address per question to the video manager and counts the arrivals until their
 * number matches, then logs the time taken and dispatches `loaded`. A timer runs alongside: when
 * it fires, the player may go back to the menu or wait on, and waiting sets the next timer. A
 * failed download stops the timer and leads to a new quiz. The counters also let a loading screen
 * that opens late catch up.
 */
#include "logic/quiz/SampleLoader.h"

#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/Quiz.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IQuizScreens.h"
#include "logic/texts/TranslationManager.h"
#include "platform/bridges/NetworkInfoBridge.h"

void SampleLoader::loadSamples(const Quiz &quiz) {
    constexpr double UNTIL_FIRST_QUESTION = 60'000;
    const bool isOnWifi = NetworkInfoBridge::instance().isOnWifi();
    QStringList addresses;
    // The connection is looked up once before the loop, so the clips of one quiz are all chosen
    // for the same kind of network.
    for (const Question &question : quiz.questions)
        addresses << question.getAnswerMovie()->getClipUrl(isOnWifi);
    // Total and count are set before `bufferVideos` runs, since a clip reported during that call
    // would otherwise be wiped out by the reset.
    _videoCount = int(addresses.size());
    _videoLoadedCount = 0;
    _startedAt = World::current().clock.now();
    _patience = _life.after(UNTIL_FIRST_QUESTION, [this] { onTakingTooLong(); });

    IVideoManager &player = *_game.videoManager;
    player.onVideoLoaded(_life.guard([this] { onVideoLoaded(); }));
    player.onVideoErrorDownload(_life.guard([this] { onFailed(); }));
    player.bufferVideos(addresses);
}

void SampleLoader::onVideoLoaded() {
    ++_videoLoadedCount;
    _game.quizScreens.updateLoadingScreenCounter();
    // Without questions the total is 0, and that never counts as loaded.
    if (!hasLoadedEverything())
        return;
    // The timer has to go, or it would ask about a download that is finished. If removing the
    // popup runs its `onDropped`, `waitForSongsDL` finds everything loaded and sets no timer.
    _patience->remove();
    if (_isAsking)
        _game.currentScreen.removePopup();
    // A second that has begun counts in full: 2,500 ms give 3, and 400 ms give 1.
    const int seconds = int((World::current().clock.now() - _startedAt) / 1000) + 1;
    _game.trackerManager->logEvent(NetworkInfoBridge::instance().isOnWifi()
                                       ? AnalyticsConstants::MOVIE_LOADING_TIME_WIFI_EVENT
                                       : AnalyticsConstants::MOVIE_LOADING_TIME_3G_EVENT,
                                   {{"time", QString::number(seconds)}});
    loaded.dispatch();
}

void SampleLoader::onFailed() {
    // Remembered for `refreshLoadingCount`, which then asks for a new quiz instead of counting.
    _hasFailed = true;
    _patience->remove();
    _game.currentScreen.showOneButtonPopup({.title = TranslationManager::getText("SONG_ERROR_POPUP_TITLE"),
                                            .text = TranslationManager::getText("MOVIE_ERROR_POPUP_BODY"),
                                            .onButton = [&game = _game] { game.goBackToMenu(); },
                                            .isError = true,
                                            .onDropped = _life.guard([this] {
                                                if (_game.currentScreen.isQuizScreen())
                                                    _game.quizController->startNewQuiz();
                                            })});
}

void SampleLoader::refreshLoadingCount() const {
    if (_hasFailed) // while another screen was open
        return _game.quizController->startNewQuiz();
    if (hasLoadedEverything())
        return _game.quizScreens.displayFakeLoadingAnimation();
    // The screen moves one step per call, so 3 clips loaded out of 5 take three calls to catch up.
    for (int i = 0; i < _videoLoadedCount; ++i)
        _game.quizScreens.updateLoadingScreenCounter();
}

void SampleLoader::onTakingTooLong() {
    // Elsewhere than on a quiz screen the player isn't asked, and the longer wait begins at once.
    if (!_game.currentScreen.isQuizScreen())
        return waitForSongsDL();
    _isAsking = true;
    const Callback wait = _life.guard([this] { waitForSongsDL(); });
    _game.currentScreen.showTwoButtonPopup({.title = TranslationManager::getText("SLOW_DL_POPUP_TITLE"),
                                            .text = TranslationManager::getText("SLOW_DL_TRIVELLA_POPUP_BODY"),
                                            .onYes = [&game = _game] { game.goBackToMenu(); },
                                            .onNo = wait, // also by the Back key
                                            .yesText = TranslationManager::getText("ABORT_BTN"),
                                            .noText = TranslationManager::getText("WAIT_BTN"),
                                            .onDropped = wait});
}

void SampleLoader::waitForSongsDL() {
    constexpr double UNTIL_NEXT_QUESTION = 180'000;
    _isAsking = false;
    // The last clip may have come while the popup was open, and then nothing is left to time.
    if (!hasLoadedEverything())
        _patience = _life.after(UNTIL_NEXT_QUESTION, [this] { onTakingTooLong(); });
}
