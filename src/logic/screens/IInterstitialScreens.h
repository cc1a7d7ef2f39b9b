/*
 * Abstract calls that show interstitial pages; two take the page's data by reference, the
 * standalone VIP one takes none.
 */
#pragma once
#include <QString>

struct Interstitial;
struct PlaylistInterstitial;

// The pages between two quizzes.
class IInterstitialScreens {
public:
    virtual ~IInterstitialScreens() = default;
    virtual void showInterstitial(const Interstitial &interstitial) = 0;
    virtual void showPlaylistInterstitial(const PlaylistInterstitial &interstitial) = 0;
    virtual void showStandaloneVipInterstitial() = 0;
};
