#pragma once
#include "clips/Button.h"

// A price in the shop.
class CoinsPurchaseButton final : public Button {
public:
    int position = 0;       // of what it buys, in its list
    bool hideCoins = false; // for a price that is not in coins

private:
    void set(const QByteArray &part) override {
        if (Node *const coin = child(part))
            coin->visible = !hideCoins;
    }
};
