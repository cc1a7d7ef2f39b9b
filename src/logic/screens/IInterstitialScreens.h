#pragma once
#include <QString>

struct Interstitial;
struct PlaylistInterstitial;

// The pages between two quizzes.
class IInterstitialScreens {
public:
    virtual ~IInterstitialScreens() = default;
    // A page that is not there is not chosen.
    virtual bool hasInterstitial(const QString &id) const = 0;
    virtual void showInterstitial(const Interstitial &interstitial) = 0;
    virtual void showPlaylistInterstitial(const PlaylistInterstitial &interstitial) = 0;
    virtual void showStandaloneVipInterstitial() = 0;
};
