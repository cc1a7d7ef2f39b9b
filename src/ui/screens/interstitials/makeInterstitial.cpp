/*
 * Turns an interstitial's definition into its screen. A map from id to a maker function picks the
 * class, and ids outside the map go to the poster page, which looks them up in its own table.
 */
#include "ui/screens/interstitials/makeInterstitial.h"

#include "ui/screens/interstitials/AdInterstitial.h"
#include "ui/screens/interstitials/BestMatchesInterstitial.h"
#include "ui/screens/interstitials/BuyPlaylistInterstitial.h"
#include "ui/screens/interstitials/InviteCadenzoFriendsInterstitial.h"
#include "ui/screens/interstitials/InviteFriendsForPerkInterstitial.h"
#include "ui/screens/interstitials/NewReleaseInterstitial.h"
#include "ui/screens/interstitials/ParlezoInterstitial.h"
#include "ui/screens/interstitials/PosterInterstitial.h"
#include "ui/screens/interstitials/RateAppCustomInterstitial.h"
#include "ui/screens/interstitials/ThankYouInterstitialScreen.h"
#include "ui/screens/interstitials/VipInterstitial.h"

namespace {

using Maker = std::shared_ptr<Screen> (*)(const Interstitial &);

// Gives each class a plain function of the same signature, so that all fit into one map. T needs a
// public constructor that takes an Interstitial; for VipInterstitial this is the scheduled form,
// not the standalone one.
template <class T> std::shared_ptr<Screen> make(const Interstitial &interstitial) {
    return std::make_shared<T>(interstitial);
}

Maker makerOf(const QString &id) {
    static const std::map<QString, Maker> CLASSES{
        {Interstitial::AD, make<AdInterstitial>},
        {"buyPlaylist", make<BuyPlaylistInterstitial>},
        {"buyNewPlaylist", make<NewReleaseInterstitial>},
        {"vip", make<VipInterstitial>},
        {"rateAppCustom", make<RateAppCustomInterstitial>},
        {"parlezoAd", make<ParlezoInterstitial>},
        {"inviteCadenzoFriends", make<InviteCadenzoFriendsInterstitial>},
        {"freePl", make<InviteFriendsForPerkInterstitial>},
        // No schedule knows these two yet.
        {"bestMatches", make<BestMatchesInterstitial>},
        {"thankYou", make<ThankYouInterstitialScreen>},
    };
    const auto found = CLASSES.find(id);
    // An id that is unknown here is no error yet: PosterInterstitial throws if it has no row for
    // it either.
    return found == CLASSES.end() ? make<PosterInterstitial> : found->second;
}

} // namespace

std::shared_ptr<Screen> makeInterstitial(const Interstitial &interstitial) {
    // Asked before the id is looked up, because an ad can take the place of a tip whatever its id.
    if (interstitial.isTip() && AdInterstitial::replacesTips())
        return make<AdInterstitial>(interstitial);
    return makerOf(interstitial.id)(interstitial);
}
