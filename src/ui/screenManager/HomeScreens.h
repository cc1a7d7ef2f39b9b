/*
 * Answers the calls of the screen manager that concern the home screen with its list of
 * challenges. A list on display is mostly refreshed in place through `forward`. Where the visible
 * parts may change, `update` follows, so that the banner and the notifications are fitted to them.
 */
#pragma once
#include "ui/popups/BonusPopUp.h"
#include "ui/popups/DeleteUserConfirmationPopup.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/home/PvpListScreen.h"

class HomeScreens : public virtual ScreenManager {
    void showPlayScreen(const ChallengeList &challenges) override {
        // A list that is already up just gets the new challenges. Coming from another screen, the
        // way back is emptied first, so that the back key finds nothing behind the home screen.
        if (isPlayScreen())
            return forward(&PvpListScreen::refreshPvpList, challenges);
        emptyPreviousScreens();
        replaceScreen<PvpListScreen>(challenges);
    }
    // Builds the screen anew even if it is already up, unlike `refreshQuizList`, which passes the
    // challenges to the present one.
    void refreshPlayScreen(const ChallengeList &challenges) override { replaceScreen<PvpListScreen>(challenges); }
    void refreshQuizList(const ChallengeList &challenges) override {
        forward(&PvpListScreen::refreshPvpList, challenges);
        update();
    }
    void updateTrayVisibility() override {
        forward(&PvpListScreen::updateTrayVisibility);
        update();
    }
    void showPvpListPullToRefresh() override { forward(&PvpListScreen::showPullToRefresh); }
    void refreshCrossPromoCount(int count) override { forward(&PvpListScreen::refreshCrossPromoCount, count); }

    // Friends lend their names and pictures to the challenges with them.
    void refreshFriendsList(const FriendList &) override { forward(&PvpListScreen::refreshCells); }
    void refreshDisplayedFriends(const std::vector<LumoUser *> &) override { forward(&PvpListScreen::refreshCells); }
    void refreshPvpListAfterNudge(const QStringList &) override { forward(&PvpListScreen::refreshCells); }

    void showDeleteUserConfirmationPopUp(const std::shared_ptr<PvPStatus> &challenge) override {
        showPopUp<DeleteUserConfirmationPopup>(*challenge);
    }
    void showBonusPopUp(const QString &type, int amount) override { showPopUp<BonusPopUp>(type, amount); }
};
