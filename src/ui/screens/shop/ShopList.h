#pragma once
#include "platform/clips/Clip.h"
#include "util/Context.h"

// What a tab of the shop shows, in units of the design.
class ShopList : public Node {
protected:
    static constexpr double MARGIN = 15; // between the things on a tab

    std::shared_ptr<Clip> add(const char *drawing, QPointF place);
    using Node::add;
    // The player's coins, and the way to more.
    std::shared_ptr<Clip> addBalance(QPointF place);
    // A way to coins that others pay for. Some devices have none, and its place stays empty.
    void addFreeCoinsButton(double top, const QString &trackedType);
    static bool hasFreeCoins();
    // Below all that is there.
    void addHint(const char *picture, const QString &titleKey, const QString &textKey);

    // Each time it comes to the stage.
    void arrived() override;
    void departed() override { _context.renew(); }

    Context _context{this};

private:
    std::shared_ptr<Clip> _balance;
};
