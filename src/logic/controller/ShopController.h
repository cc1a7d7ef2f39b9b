#pragma once
#include "logic/controller/AbstractController.h"

// Opens the shop on one of its tabs, or turns an open one to it. `from` says in the analytics where the player came
// from; after a "-" it may name more.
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
};
