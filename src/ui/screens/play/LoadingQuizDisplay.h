#pragma once
#include "clips/GameIntro.h"
#include "logic/records/MasteryItem.h"
#include "util/Context.h"

class PvPStatus;
struct LoadingScreenData;

// Drives the scene before a quiz: who plays against whom on which playlist, how many films have come, and 3, 2, 1.
class LoadingQuizDisplay final {
public:
    explicit LoadingQuizDisplay(std::shared_ptr<GameIntro> intro);

    // Comes in steps. What has been told once stays.
    void setDisplayData(const LoadingScreenData &data);
    QString genreName() const { return _genreName.isEmpty() ? "?" : _genreName; }
    std::optional<MasteryItem> userMastery, opponentMastery; // in the playlist

    // False when a result screen will take the place of the scene, and no film is needed yet.
    bool updateLoadingCount(int count);
    void startLoadingCount();
    // The scene makes room for the questions.
    void startLoadingEndAnimation();
    void clearUI();

    // The result screen of the quiz before comes as soon as the scene is complete.
    void waitForLoadingDoneToDisplayResultScreen();
    // The scene is complete. True when that screen takes its place, once the curtain has closed.
    bool willDisplayPreviousScreen();

private:
    void showOpponent(const PvPStatus &challenge);
    void showSponsor(const QString &imageUrl);
    void closeCurtain();

    const std::shared_ptr<GameIntro> _intro;
    std::shared_ptr<Clip> _sponsorDisplay; // over the scene, and in step with it
    NodePtr _sponsorBanner;
    QString _genreName, _opponentPictureUrl;
    bool _isOpponentOnline = false, _isOpponentVip = false;
    bool _isComplete = false, _isResultWaiting = false, _isClosing = false;
    Context _context;
};
