/*
 * Abstract calls by which the home list is shown and its parts are refreshed, so that callers need
 * not know the class that draws it. Challenges and friends are handed over with the call.
 */
#pragma once
#include "logic/records/Lists.h"

#include <QStringList>

// The home list.
class IHomeScreens {
public:
    virtual ~IHomeScreens() = default;
    virtual void showPlayScreen(const ChallengeList &challenges) = 0;
    virtual void refreshPlayScreen(const ChallengeList &challenges) = 0;
    virtual void refreshQuizList(const ChallengeList &challenges) = 0;
    virtual void refreshCrossPromoCount(int count) = 0;
    virtual void showPvpListPullToRefresh() = 0;
    virtual void refreshFriendsList(const FriendList &facebookFriends) = 0;
    virtual void refreshDisplayedFriends(const std::vector<LumoUser *> &friends) = 0;
    virtual void refreshPvpListAfterNudge(const QStringList &opponentIds) = 0;
    virtual void updateTrayVisibility() = 0;
    virtual void showDeleteUserConfirmationPopUp(const std::shared_ptr<PvPStatus> &challenge) = 0;
    // Default arguments follow the static type of the call, so an override does not inherit them.
    virtual void showBonusPopUp(const QString &type = {}, int amount = 0) = 0;
};
