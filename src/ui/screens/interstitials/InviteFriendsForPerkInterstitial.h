#pragma once
#include "logic/interstitials/InvitedFriends.h"
#include "ui/screens/interstitials/InterstitialScreen.h"

// A free playlist for so many invited friends. There are four goals, one after the other, and each has a drawing of its
// own: seats to fill, on pages when they are many, or a bar.
class InviteFriendsForPerkInterstitial final : public InterstitialScreen {
public:
    // For the next goal of the player.
    explicit InviteFriendsForPerkInterstitial(const Interstitial &interstitial);

    // The answer of the list in which the player has picked friends. It still covers the page.
    void onInvited(const FacebookInvitation &invitation);

protected:
    // Claims the playlist once enough friends are invited, until the server has said yes or no.
    void refresh() override;

private:
    enum class State { Inviting, Loading, Reached };
    struct Stage {
        int goal;
        const char *drawing, *title;
    };
    static const Stage &nextStage();

    void invite();
    void onButton();
    void goToShop() const;
    void trackAction(const QJsonObject &properties = {}) const override;

    void show(State state);
    void showSeats();
    void turnTo(int page);
    void showBar();
    bool hasPages() const;
    int indexOf(size_t seat) const;

    const Stage &_stage;
    const std::shared_ptr<Clip> _poster;
    std::vector<Clip *> _seats;
    State _state = State::Inviting;
    int _page = 0;
    InvitedFriends _invited;
};
