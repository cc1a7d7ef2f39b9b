#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/controller/Purchases.h"
#include "logic/managers/PlaylistPurchaseManager.h"

struct Failure;

// Opens the shop on one of its tabs, or turns an open one to it, and brings what they list. `from` says in the
// analytics where the player came from; after a "-" it may name more.
class ShopController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    void showShopScreen(const QString &from = {});
    // Takes a power-up from the player. Without one it offers the shop and says false.
    [[nodiscard]] bool takePowerUp();
    void showCashListScreen(const QString &from = {});
    void showGenreList(const QString &from = {});
    void showVipShop(const QString &from);
    void showPlaylistInfo(const QString &playlistId, const QString &from,
                          bool shouldAskToStartQuizAfterPurchase = false);

    // Hands all playlists to the shop, after asking for those of this region or of its special list ("special-en-GB").
    void refreshGenreListForLocale(const QString &locale);
    void updateGenreList();
    // The one whose playlists the player has chosen to see.
    const QString &getSelectedRegion();
    void setSelectedRegion(const QString &region);
    // Shows those of the selected region if it is among these, special list or not, else those of the first.
    void openAtLocale(const QStringList &locales);
    static inline const QStringList SUPPORTED_REGIONS{"en-GB", "en-US", "fr-FR"};
    // Only the answer for the page that was asked for last counts.
    void fetchSongsForPlaylistInfo(const QString &playlistId, int page);

    // Offers more coins, and says false, when the player has too few.
    bool checkEnoughCash(int price);
    // Whether it is ordered.
    bool makePowerUpPurchase(const PowerUp &pack);
    // Asks first.
    void makePlaylistPurchase(const std::shared_ptr<Genre> &playlist, const QString &from,
                              bool shouldAskToStartChallenge) {
        _playlistPurchases.makePlaylistPurchase(playlist, from, shouldAskToStartChallenge);
    }
    Purchases purchases{_game};
    // For invitations: the `recipients`, and the `requests` that the social network has made of them.
    void checkAndAllowFreePlaylist(const QJsonObject &claim, std::function<void(bool isAllowed)> onAnswer,
                                   Callback onNoAnswer);
    // Where others pay for the player's coins. `type` names the way there in the analytics.
    void showFreeCoins(const QString &type);

    // `{"from": "ShopTab"}`, and a "tracker" for what follows a "-".
    static QJsonObject origin(const QString &member, const QString &from);

private:
    // Else the player reads why, if the screen that waits for it still shows.
    bool brings(const JsonReader &answer, const char *member, const QString &logTitle, const Failure &failure,
                int screen) const;
    bool isChallengeWaitingForPlaylist() const;
    void offerMore(const QString &title, Callback onYes) const;

    PlaylistPurchaseManager _playlistPurchases{_game};
    int _songRequests = 0;
    QString _selectedRegion;
};
