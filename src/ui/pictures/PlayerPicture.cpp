/*
 * Gathers the key, the address and the VIP mark of a player's picture from various records, and
 * shows the picture in a slot. Which ids are known decides where key and address come from. showIn
 * then sets the look of the slot, fills in the default picture and asks PictureManager for the
 * real one, provided that key and address are both there.
 */
#include "ui/pictures/PlayerPicture.h"

#include "clips/Clips.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/records/PvPStatus.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "ui/pictures/intoHolder.h"

namespace {

// Frames of slots that can show a VIP cover the lowest part of the picture.
constexpr QRectF CUT(0, 0, 70, 65);

// The platform may know a picture where the game server has told none.
QString smallPicture(const QString &id, const QString &told = {}) {
    return PictureManager::smallEdition(told.isEmpty() ? Game::instance().sessionController->getVastoPictureUrl(id)
                                                       : told);
}

} // namespace

PlayerPicture PlayerPicture::of(const Friend &person) {
    // Without an opponentId the key is made from the Facebook id, and the VIP mark stays false.
    if (person.opponentId.isEmpty())
        return atFacebook(person);
    return {person.opponentId, smallPicture(person.opponentId, person.pictureUrl), person.isVip};
}

PlayerPicture PlayerPicture::atFacebook(const Friend &person) {
    // With no Facebook id the key stays empty, and showIn then loads nothing.
    return {person.facebookId.isEmpty() ? QString() : "f_" + person.facebookId, person.pictureUrl};
}

PlayerPicture PlayerPicture::of(const LumoProfile &profile) {
    return {profile.id(), PictureManager::smallEdition(profile.pictureURL())};
}

PlayerPicture PlayerPicture::of(const PvPStatus &challenge) {
    if (challenge.friendRecord)
        return of(*challenge.friendRecord);
    // As long as there is no opponent id, that of the challenge makes the key.
    if (challenge.opponentId.isEmpty())
        return {"pvp_" + challenge.pvpId, challenge.getOpponentPictureUrl()};
    const QString id = challenge.getOpponentVastoId();
    return {id, smallPicture(id, challenge.getOpponentPictureUrl()), challenge.hasVip};
}

PlayerPicture PlayerPicture::ofUser() {
    const Game &game = Game::instance();
    return {game.getUserId(), PictureManager::smallEdition(game.getUserPictureUrl()), game.isCurrentUserVip()};
}

PlayerPicture PlayerPicture::ofStranger(const QString &id, const QString &facebookId) {
    const QString known = smallPicture(id);
    return {id, known.isEmpty() ? Lumo::settings().facebookPicture(facebookId) : known};
}

void PlayerPicture::showIn(Clip &slot, double size) const {
    const bool hasVipLook = slot.hasLabel("vip"), showsVip = isVip && hasVipLook;
    // The slot may have shown a VIP before, so the first frame is set expressly for others.
    showsVip ? slot.gotoAndStop("vip") : slot.gotoAndStop(1);
    Node *const fallback = slot.child("defaultPicture"), *const holder = slot.child("picture");
    // Added once only: the next player shown in the same slot finds it there.
    if (fallback && fallback->children().empty()) {
        const auto nobody = Clips::make("MaskedDefaultPicture");
        nobody->setWidth(size);
        nobody->setHeight(size);
        if (hasVipLook)
            nobody->window = CUT;
        fallback->add(nobody);
    }
    if (!holder)
        return;
    holder->window = showsVip ? std::optional(CUT) : std::nullopt;
    // This empties the holder, so it comes before the check: a player without a picture must not
    // keep that of the one before.
    const auto show = intoHolder(*holder, {size, size});
    if (!key.isEmpty() && !url.isEmpty())
        PictureManager::loadPlayerPicture(key, url, show);
}
