/*
 * Draws the offer of a playlist in a view that may have shown another one before, so showOffer()
 * sets the visibility of each part anew. It asks the shop's controller about free and ordered
 * playlists, and leaves the price to showPrice().
 */
#include "ui/screens/shop/offer.h"

#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/records/Genre.h"
#include "platform/clips/Clip.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/lineUp.h"
#include "ui/widgets/setWaiting.h"

namespace {

constexpr double GAP = 12;

} // namespace

// The button must be a Clip, as its canvas gives the middle; for another Node the cast throws
// std::bad_cast.
void showPrice(Node &button, const QString &price) {
    constexpr double ROOM = 84;
    button.child("text")->setWidth(ROOM); // rows are used again
    write(button, "text", price);
    lineUp({button.child("coin"), button.child("text")}, GAP, dynamic_cast<Clip &>(button).canvas().width() / 2);
}

void showOffer(Node &view, const char *priceButton, const Genre &playlist) {
    auto &button = *view.child<Clip>(priceButton);
    const bool isFree = Game::instance().shopController->purchases.isNextPlaylistFree();
    const bool isOrdered = Game::instance().shopController->purchases.isOrdered(playlist);
    button.visible = !playlist.isOwned;
    // An order under way hides price and free text alike; otherwise a free playlist shows the text
    // instead of coin and price.
    button.child("coin")->visible = button.child("text")->visible = !isFree && !isOrdered;
    button.child("freeText")->visible = isFree && !isOrdered;
    setWaiting(button, isOrdered);
    showPrice(button, QString::number(playlist.price));
    fill(button, {{"freeText", "FEATURED_FREE"}});

    for (const char *part : {"owned", "ownedMark"})
        view.child(part)->visible = playlist.isOwned;
    if (playlist.isOwned) {
        fill(view, {{"owned", "ITEM_OWNED"}});
        // The button is hidden by now, but its place still tells where the mark belongs.
        lineUp({view.child("ownedMark"), view.child("owned")}, GAP, button.x + button.canvas().width() / 2);
    }
}
