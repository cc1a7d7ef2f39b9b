#pragma once
#include "logic/records/MasteryItem.h"
#include "logic/records/PvPStatus.h"

// What the player reads while a quiz loads. It comes in steps: what is not known yet is empty.
struct LoadingScreenData {
    // There may be no challenge yet, or none with a quiz.
    explicit LoadingScreenData(std::shared_ptr<PvPStatus> challenge = {})
        : pvpStatus(std::move(challenge)) {
        if (!pvpStatus || !pvpStatus->quiz)
            return;
        genreName = pvpStatus->quiz->genreName;
        if (const auto &sponsor = pvpStatus->quiz->interstitial)
            sponsorPlaylistImageUrl = sponsor->sponsorLoadingImage;
    }

    std::shared_ptr<PvPStatus> pvpStatus;
    QString genreName;
    QString sponsorPlaylistImageUrl;                         // makes it the sponsor's screen
    std::optional<MasteryItem> userMastery, opponentMastery; // of the playlist
    QString message;                                         // from the creator of the quiz
    int resumeAtQuestionNb = 0;                              // where an interrupted quiz goes on
};
