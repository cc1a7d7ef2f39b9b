/*
 * Adds the shop, the coins and a fourth slot to the choice of playlists. The constructor settles
 * the slot once: of its four buttons at most one is made visible, depending on the featured
 * playlist and on whether the user is a beginner. refresh lets the base class do its part first
 * and then keeps the amount of coins up to date.
 */
#include "ui/screens/pick/SelectGenreScreen.h"

#include "clips/BaseGenreButton.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/ShopController.h"
#include "logic/controller/TutorialController.h"
#include "logic/Game.h"
#include "logic/pictures/PictureManager.h"
#include "logic/values/PlayerNumbers.h"
#include "platform/display/Bitmap.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/lineUp.h"
#include "ui/onTap.h"
#include "ui/writeName.h"
#include "util/whileExists.h"

SelectGenreScreen::SelectGenreScreen()
    : BaseSelectGenreScreen("PickGenre") {
    fill(*_pickGenreUI, {{"yourTurnAnimation.yourTurnGlow.yourTurnText", "YOUR_TURN_LABEL"}});
    setUpShop();
    setUpFourthSlot();
}

void SelectGenreScreen::refresh() {
    BaseSelectGenreScreen::refresh();
    CashAmountUIManager::show(
        _context, [this](int coins) { write(*_pickGenreUI, "moreCoins.cashValue", CashAmountUIManager::text(coins)); });
}

void SelectGenreScreen::setUpShop() {
    constexpr double GAP = 30, SMALL_GAP = 10, WIDE_LABEL = 125, BUTTON_WIDTH = 215;
    ShopController &shop = *Game::instance().shopController;
    const auto showPlaylists = [&shop] { shop.showGenreList("SelectGenreScreen"); };
    onTap(*_pickGenreUI, {{"shopButton", showPlaylists},
                          {"moreGenreButton", showPlaylists},
                          {"moreCoins.addButton", [&shop] { shop.showCashListScreen(); }}});

    Node &button = *_pickGenreUI->child("shopButton");
    fill(button, {{"text", "SHOP_BTN"}});
    Text &label = *button.child<Text>("text");
    // The label and its arrow are centred together on 107.5, half the button's width. A label
    // wider than 125 gets a gap of 10 instead of 30, to leave room for the arrow.
    lineUp({&label, button.child("arrow")}, label.textWidth() > WIDE_LABEL ? SMALL_GAP : GAP, BUTTON_WIDTH / 2);
}

void SelectGenreScreen::setUpFourthSlot() {
    // All four start hidden, and the cases below show one of them or none.
    for (const auto *name : {"moreGenreButton", "buyGenreButton", "freeGenreButton", "sponsoredGenreButton"})
        _pickGenreUI->child(name)->visible = false;
    const auto &offer = Game::instance().quizController->getFeaturedPlaylist();
    if (offer)
        fillOffer(*offer);
    // Comes before the test for beginners, so a sponsor's playlist is shown to them as well. Any
    // other offer is filled in but stays hidden, and the slot then leads to more playlists, or is
    // left out for a beginner.
    if (offer && offer->type == FeaturedPlaylist::SPONSORED_TYPE)
        return showSponsor(*offer);
    if (Game::instance().tutorialController->isFirstTimeUser())
        return leaveOutFourthSlot();
    constexpr double GAP = 24, BUTTON_WIDTH = 590;
    Node &button = *_pickGenreUI->child("moreGenreButton");
    fill(button, {{"textfield", "MORE_PLAYLISTS"}});
    lineUp({button.child("plus"), button.child("textfield")}, GAP, BUTTON_WIDTH / 2);
    button.visible = true;
}

// Each kind of offer has a button of its own. So far only a sponsor's is shown.
void SelectGenreScreen::fillOffer(const FeaturedPlaylist &offer) {
    for (const char *name : {"sponsoredGenreButton", "freeGenreButton"}) {
        auto &button = *_pickGenreUI->child<BaseGenreButton>(name);
        button.childrenTakeTouches = false;
        button.genreId = offer.id;
        writeName(button, "text", offer.name);
        // The offer may have changed meanwhile.
        onTap(button, "", [this, &button] {
            // The offer is looked up at the moment of the tap, and a null pointer is passed when
            // there is none any more. The pointer leads into the controller's own value and is
            // only used for this call.
            const auto &current = Game::instance().quizController->getFeaturedPlaylist();
            startQuiz(button, current ? &*current : nullptr);
        });
    }
    writeName(*_pickGenreUI, "buyGenreButton.text", offer.name);
    write(*_pickGenreUI, "buyGenreButton.priceButton.text", QString::number(offer.price));
    // The id is copied, because the handler outlives the reference to the offer.
    onTap(*_pickGenreUI, "buyGenreButton",
          [id = offer.id] { Game::instance().shopController->showPlaylistInfo(id, "4thslot", true); });
    fill(*_pickGenreUI, {{"sponsoredGenreButton.sponsoredText", "FEATURED_SPONSOR_PRESENTED"},
                         {"freeGenreButton.freeText", "FEATURED_FREE"},
                         {"freeGenreButton.limitedTimeText", "FEATURED_LIMITED_TIME"}});
}

void SelectGenreScreen::showSponsor(const FeaturedPlaylist &offer) {
    Node &button = *_pickGenreUI->child("sponsoredGenreButton");
    button.visible = true;
    // The logo may arrive after the screen has gone; whileExists ties the callback to its holder.
    PictureManager::loadImage(
        offer.sponsorImage, whileExists(*button.child("sponsorLogo"), [](Node &holder, const QImage &logo) {
            constexpr QSizeF LARGEST(176, 68);
            // The logo is fitted into 176 by 68 with its proportions kept: 352 by 68 becomes 176
            // by 34. Smaller ones are enlarged in the same way, so 44 by 17 fills the whole room.
            holder.addNew<Bitmap>()->setPicture(logo, QSizeF(logo.size()).scaled(LARGEST, Qt::KeepAspectRatio));
        }));
}

// Beginners have enough with their own playlists.
void SelectGenreScreen::leaveOutFourthSlot() {
    // The changes below are relative to the present position and height, so this may run only once
    // for a drawing. It is reached only through the constructor.
    constexpr double FRAME = 105, GROUND = 100;
    Node &ground = *_pickGenreUI->child("maskFrame");
    _pickGenreUI->child("frame")->y -= FRAME; // its lower edge
    ground.setHeight(ground.height() - GROUND);
    for (const auto *name : {"shopButton", "moreCoins"})
        _pickGenreUI->child(name)->visible = false;
}
