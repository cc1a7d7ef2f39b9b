#pragma once
#include "ui/screens/interstitials/InterstitialScreen.h"

// A page that is no more than a drawing, its words and one thing to do. The table in the other file has them all.
class PosterInterstitial final : public InterstitialScreen {
public:
    explicit PosterInterstitial(const Interstitial &interstitial);

private:
    struct Poster;
    static const Poster &find(const QString &id);

    // What the words need beyond their fields
    void placeBelowTitle();
    void growUpwards();
    void fitTip();
    void lineUpShopLabel();
    void lineUpFacebookLabel();
    void showTweet();
    void showPremiumEdition();

    // Another app will cover the page: what comes next waits until the player is back.
    void finishOnReturn();

    // What a tap does
    void buyPowerUps();
    void tweet();
    void followUs();
    void likeUs();
    void connectFacebook();
    void inviteFriend();
    void inviteFacebookFriends();
    void buyPlaylists();
    void buyPremiumEdition();

    std::shared_ptr<Clip> _poster;
    QString _tweet; // as the player reads it
};
