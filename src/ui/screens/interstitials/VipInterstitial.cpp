/*
 * Advertises the VIP status, with pictures and names of VIP friends if there are some. One private
 * constructor builds both forms of the page: the scheduled interstitial, and the standalone one
 * that lies on another screen. They look the same but differ in how they are left, so onClose()
 * and upgrade() both ask _isStandalone. The perks collected while building are animated later, by
 * refresh().
 */
#include "ui/screens/interstitials/VipInterstitial.h"

#include "clips/Clips.h"
#include "logic/controller/InterstitialController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/PvPStatus.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/widgets/VipPowersListUIController.h"

// No schedule supplies a definition here, so a minimal one with just the id is made up.
VipInterstitial::VipInterstitial()
    : VipInterstitial({.id = "vip"}, true) {}

VipInterstitial::VipInterstitial(const Interstitial &interstitial)
    : VipInterstitial(interstitial, false) {}

VipInterstitial::VipInterstitial(const Interstitial &interstitial, bool isStandalone)
    : InterstitialScreen(interstitial)
    , _isStandalone(isStandalone) {
    const auto friends = Game::instance().interstitialController->getVipFriendsPvp();
    // The choice of drawing and the call of showFriends() below depend on the same list: only the
    // version with pictures is used with the friend fields.
    _poster = show(friends.empty() ? "InterstitialVIP" : "InterstitialVIPPictures");
    const QString games = QString::number(GameConstants::instance().maxDisplayedChallengesVip);
    fill(*_poster, {{"title.textfield", "BECOME_VIP_TOOLTIP_TITLE"},
                    {"adFree.textfield", "VIP_FEATURE_AD_FREE"},
                    {"unlimitedBestMatch.textfield", "VIP_FEATURE_UNLIMITED_CHAT"},
                    {"upTo40Games.textfield", "VIP_FEATURE_MORE_GAMES", "{count}", games},
                    {"andMore.textfield", "VIP_FEATURE_AND_MORE"},
                    {"button.textfield", "UPGRADE_NOW"}});
    if (!friends.empty())
        showFriends(friends);
    // Holds shared pointers to the perk nodes in the order in which they are handed to the
    // animation.
    for (const char *perk : {"adFree", "unlimitedBestMatch", "upTo40Games", "andMore"})
        _perks.push_back(_poster->child(perk)->shared_from_this());
    _poster->child("button")->on(Event::CLICK, [this] { upgrade(); });
}

void VipInterstitial::refresh() {
    VipPowersListUIController().setupTextsAnimation(_context, _perks);
}

// Needs at least one friend, since the first is read without a check; the constructor calls it
// only for a list that isn't empty.
void VipInterstitial::showFriends(const Friends &friends) {
    PlayerPicture::of(*friends[0]).showIn(*_poster->child<Clip>("friendPic1"));
    Clip &second = *_poster->child<Clip>("friendPic2");
    Text &description = *_poster->child<Text>("friendDescription");
    const auto name = [&](size_t index) { return friends[index]->getOpponentName(); };
    QString text;
    if (friends.size() == 1) {
        text = replaceFirst(TranslationManager::getText("VIP_ONE_FRIEND_DESCRIPTION"), "{name}", name(0));
        second.visible = false;
        // The text moves into the place of the hidden second picture: from x 260 with a picture 80
        // wide, it goes to 180.
        description.x -= second.canvas().width();
    } else {
        PlayerPicture::of(*friends[1]).showIn(second);
        text = TranslationManager::getText(friends.size() == 2   ? "VIP_TWO_FRIENDS_DESCRIPTION"
                                           : friends.size() == 3 ? "VIP_THREE_FRIENDS_DESCRIPTION"
                                                                 : "VIP_MANY_FRIENDS_DESCRIPTION");
        // Two friends are named, so the count covers the rest: five friends give "3".
        text = replaceFirst(text, "{count}", QString::number(friends.size() - 2));
        text = replaceFirst(replaceFirst(text, "{name1}", name(0)), "{name2}", name(1));
    }
    write(*_poster, "friendDescription", text);
    // Centred only after the final text is written, because its height depends on the names.
    verticalCenterTextfield(description);
}

void VipInterstitial::onClose() {
    // Standalone, there is no sequence of interstitials to continue, so the player just returns to
    // the screen below.
    _isStandalone ? goBack() : finish();
}

void VipInterstitial::upgrade() {
    Game &game = Game::instance();
    // Both branches leave the page before the VIP shop opens, but only the scheduled form tracks
    // an interstitial action; the standalone one logs an event of its own.
    if (_isStandalone) {
        game.trackerManager->logEvent(AnalyticsConstants::UPGRADE_FROM_INTERSTITIAL_EVENT);
        game.goBackToMenuWithoutRefresh();
    } else {
        trackAction();
        finish(true);
    }
    game.shopController->showVipShop("interstitial");
}
