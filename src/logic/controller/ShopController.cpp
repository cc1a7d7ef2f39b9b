/*
 * Opens the tabs of the shop and fills those with power-ups, playlists or songs from what the
 * server answers. Lists and details pass through brings, which looks for the member they need and
 * tells of a failure only on the screen that asked. Power-ups and playlists stay in _game.offers,
 * and updateGenreList hands the playlists to the screen, whether they have just come or are still
 * fresh. The screen number and _songRequests tell late answers from wanted ones. Who has too few
 * coins or no power-up gets a pop-up from offerMore that leads to the right tab.
 */
#include "logic/controller/ShopController.h"

#include "logic/controller/HomeRefresh.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/Failure.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/PowerUp.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IShopScreens.h"
#include "logic/texts/TranslationManager.h"
#include "platform/bridges/OfferWallBridge.h"
#include "platform/device/ApplicationEvents.h"

namespace {

const Failure NO_LIST{{}, "LIST_ERROR_POPUP_TITLE", "LIST_ERROR_POPUP_BODY"};
const Failure NO_DETAILS{{}, "OPPONENT_DETAILS_ERROR_POPUP_TITLE", "AUTHENTICATION_ERROR_POPUP_BODY"};

} // namespace

// For example, "ShopTab-banner" under "from" gives {"from": "ShopTab", "tracker": "banner"}. Text
// without a hyphen, or with nothing before the first one as in "-banner", stays whole under the
// member. Pieces after the second are not sent.
QJsonObject ShopController::origin(const QString &member, const QString &from) {
    const QStringList pieces = from.split('-');
    if (pieces.size() < 2 || pieces.first().isEmpty())
        return {{member, from}};
    return {{member, pieces[0]}, {"tracker", pieces[1]}};
}

// The member alone decides: an answer that has it counts as good, and its "error" is not looked
// at.
bool ShopController::brings(const JsonReader &answer, const char *member, const QString &logTitle,
                            const Failure &failure, int screen) const {
    if (answer.has(member))
        return true;
    Logger::error(logTitle, answer.text("error"));
    // The log gets the error in either case, but the pop-up must not land on a screen that never
    // asked. Callers therefore note the screen number when they send the request and pass it in
    // here.
    if (screen == _game.screenNumber())
        showFailure(_game.currentScreen, answer.text("error"), {failure});
    return false;
}

void ShopController::showShopScreen(const QString &from) {
    _game.trackerManager->logEvent(AnalyticsConstants::OPEN_POWER_UP_SHOP_EVENT, {{"from", from}});
    _game.shopScreens.showShopScreen();
    // The number is read after the shop has opened, so it is compared with that of the shop and
    // not of the screen before.
    _game.serverCallManager.getPowerUpsList([this, screen = _game.screenNumber()](const JsonReader &answer) {
        if (!brings(answer, "powerupList", "Powerup error", NO_LIST, screen))
            return;
        // A fresh list replaces the old one only after the answer has proved good, so a failure
        // leaves the known offers as they were.
        const PowerUpOffers packs = emptyList<PowerUp>();
        for (const JsonReader &pack : answer.objects("powerupList"))
            packs->push_back(std::make_shared<PowerUp>(pack));
        _game.offers.powerupsList = packs;
        _game.shopScreens.updatePowerUpList(_game.offers.powerupsList);
    });
}

bool ShopController::takePowerUp() {
    if (_game.getUser()->usePowerUp())
        return true;
    // A yes opens the shop without a from, so the event of the opening carries an empty one.
    offerMore("NOT_ENOUGH_POWER_UP_POPUP_TITLE", [this] { showShopScreen(); });
    return false;
}

void ShopController::offerMore(const QString &title, Callback onYes) const {
    _game.currentScreen.showTwoButtonPopup({.title = TranslationManager::getText(title),
                                            .text = TranslationManager::getText("NOT_ENOUGH_ITEM_POPUP_BODY"),
                                            .onYes = std::move(onYes)});
}

void ShopController::showCashListScreen(const QString &from) {
    _game.trackerManager->logEvent(AnalyticsConstants::OPEN_SOFT_CASH_SHOP_EVENT, {{"from", from}});
    _game.shopScreens.showCashScreen();
}

void ShopController::showGenreList(const QString &from) {
    _game.trackerManager->logEvent(AnalyticsConstants::OPEN_PLAYLIST_SHOP_EVENT, origin("from", from));
    _game.shopScreens.showGenreList();
    // This asks for the player's own region. _selectedRegion is neither read nor changed here.
    refreshGenreListForLocale(GameUser::getUserCurrentRegion());
}

void ShopController::showVipShop(const QString &from) {
    _game.shopScreens.showVipShop();
    _game.trackerManager->logEvent(AnalyticsConstants::OPEN_VIP_SHOP_EVENT, {{"from", from}});
}

// Asks the server only if this locale has had no good answer within FRESH, and otherwise shows
// what is known. Either way updateGenreList hands over the playlists of all locales fetched so
// far, not just of this one.
void ShopController::refreshGenreListForLocale(const QString &locale) {
    constexpr double FRESH = 900'000;
    const auto &known = _game.offers.requestedGenreLocales;
    const auto last = known.find(locale);
    // Less than 900'000 since the last good answer counts as fresh; at exactly that age the server
    // is asked again.
    if (last != known.end() && World::current().clock.now() - last->second < FRESH)
        return updateGenreList();
    _game.shopScreens.showGenreLoadingWheel();
    // The changes are counted when the request leaves, so that the answer can tell whether its
    // number of free playlists is still current.
    _game.serverCallManager.getGenreList(
        _game.getUserId(), locale,
        [this, locale, screen = _game.screenNumber(),
         changes = _game.serverCallManager.changes()](const JsonReader &answer) {
            // Both ways out take the wheel away, this one before the answer is judged and the last
            // one when no answer comes.
            _game.shopScreens.removeGenreLoadingWheel();
            if (!brings(answer, "playlistList", "Playlist Error", NO_LIST, screen))
                return;
            // A playlist that is already known keeps its object, and the new data for it is passed
            // over. Only an id without an entry gets a new Genre.
            for (const JsonReader &playlist : answer.objects("playlistList"))
                if (auto &genre = _game.offers.allGenreList[playlist.text("playlistId")]; !genre)
                    genre = std::make_shared<Genre>(playlist);
            _game.offers.allGenreList.erase("");
            // The time is set only after a good answer. After a failure the next call asks again
            // at once.
            _game.offers.requestedGenreLocales[locale] = World::current().clock.now();
            if (answer.isSent("availableLocales"))
                _game.offers.availableGenreLocales = answer.texts("availableLocales");
            if (!_game.serverCallManager.hasChangedSince(changes)) // an order may have used one up
                answer.update(_game.getUser()->numberOfFreePlaylistsAvailable, "freePlaylists");
            updateGenreList();
        },
        [this] { _game.shopScreens.removeGenreLoadingWheel(); });
}

// Chosen on first use and then kept: the player's own region if the shop supports it, else en-US.
// It returns a reference to the member, so a caller that goes on to change the region needs a
// copy.
const QString &ShopController::getSelectedRegion() {
    if (_selectedRegion.isEmpty()) {
        const QString own = GameUser::getUserCurrentRegion();
        _selectedRegion = SUPPORTED_REGIONS.contains(own) ? own : "en-US";
    }
    return _selectedRegion;
}

void ShopController::setSelectedRegion(const QString &region) {
    _selectedRegion = region;
    refreshGenreListForLocale(region);
}

void ShopController::openAtLocale(const QStringList &locales) {
    // The region is copied, since _selectedRegion is assigned below.
    const QString region = getSelectedRegion(), special = Genre::SPECIAL_PLAYLIST_PREFIX + region;
    // With en-GB selected, {"fr-FR", "special-en-GB"} gives "special-en-GB", {"fr-FR", "en-GB"}
    // gives "en-GB", and {"fr-FR"} gives "fr-FR". An empty list keeps the selected region.
    const QString wanted = locales.contains(special)                       ? special
                           : locales.isEmpty() || locales.contains(region) ? region
                                                                           : locales.first();
    // The special list is asked for under its full name, but the selection keeps the bare region,
    // which must fit SUPPORTED_REGIONS and the prefix added above.
    _selectedRegion = QString(wanted).remove(Genre::SPECIAL_PLAYLIST_PREFIX);
    refreshGenreListForLocale(wanted);
}

// The new ones first, the latest of them on top, and then all others by their names.
void ShopController::updateGenreList() {
    // The list is built anew each time, but it shares its Genre objects with allGenreList, so
    // isOwned is brought up to date there too.
    const GenreList genres = emptyList<Genre>();
    for (const auto &[id, genre] : _game.offers.allGenreList) {
        genre->isOwned = _game.getUser()->isOwningGenreId(id);
        genres->push_back(genre);
    }
    // The keys sort upwards, hence the minus. Playlists with createdAt 200 and 100 get (-200, "")
    // and (-100, ""), and two without a date get (0, "Jazz") and (0, "Pop"), which is also their
    // final order. Equal dates keep the order of allGenreList. A createdAt below 0 counts as none.
    std::ranges::stable_sort(*genres, {}, [](const std::shared_ptr<Genre> &genre) {
        const int newness = std::max(genre->createdAt, 0);
        return std::pair(-newness, newness > 0 ? QString() : genre->name);
    });
    _game.shopScreens.updateGenreList(genres, _game.offers.availableGenreLocales, isChallengeWaitingForPlaylist());
}

// True while the challenge with the requested opponent has a quiz that is still to be generated.
// No challenge, or one without a quiz, gives false.
bool ShopController::isChallengeWaitingForPlaylist() const {
    const auto challenge = _game.pvpController->getPvpStatus(_game.quizController->getRequestedOpponentId());
    return challenge && challenge->quiz && !challenge->quiz->isQuizAlreadyGenerated();
}

void ShopController::showPlaylistInfo(const QString &playlistId, const QString &from,
                                      bool shouldAskToStartQuizAfterPurchase) {
    QJsonObject properties = origin("ref", from);
    properties["playlistId"] = playlistId;
    _game.trackerManager->logEvent(AnalyticsConstants::OPEN_PLAYLIST_INFO_EVENT, properties);
    _game.shopScreens.showPlaylistInfo(playlistId, from, shouldAskToStartQuizAfterPurchase);
    // Makes any answer with songs that is still under way outdated, so the songs of the playlist
    // shown before cannot appear under this one.
    ++_songRequests;
    _game.currentScreen.showLoadingScreen();
    const auto show = [this](const JsonReader &answer) {
        _game.currentScreen.removeLoadingScreen();
        // The current number is passed, so the comparison in brings holds by itself. Whether the
        // answer still matters is left to the ofScreen guard around show.
        if (!brings(answer, "details", "Playlist Info", NO_DETAILS, _game.screenNumber()))
            return;
        const auto playlist = std::make_shared<Genre>(answer.object("details"));
        playlist->isOwned = _game.getUser()->isOwningGenreId(playlist->id);
        _game.shopScreens.updatePlaylistInfoWithDetails(playlist);
    };
    _game.serverCallManager.getPlaylistInfo(_game.getUserId(), playlistId, _game.ofScreen.guard(show));
}

void ShopController::fetchSongsForPlaylistInfo(const QString &playlistId, int page) {
    _game.trackerManager->logEvent(AnalyticsConstants::GO_TO_PAGE_PLAYLIST_INFO_EVENT,
                                   {{"playlistId", playlistId}, {"page", QString::number(page)}});
    _game.serverCallManager.getNextSongsInfo(
        _game.getUserId(), playlistId, page,
        [this, request = ++_songRequests, screen = _game.screenNumber()](const JsonReader &answer) {
            // The request number is tested first, so an outdated answer is neither logged nor told
            // to the player. If page 2 is asked for and then page 3, only the answer for page 3
            // has the current number.
            if (request != _songRequests || !brings(answer, "movies", "Playlist Details", NO_DETAILS, screen))
                return;
            const MovieList movies = emptyList<Movie>();
            for (const JsonReader &movie : answer.objects("movies"))
                movies->push_back(std::make_shared<Movie>(movie));
            _game.shopScreens.updatePlaylistInfoWithSongs(movies, answer.flag("hasReachedEnd"));
        });
}

// Having exactly the price is enough. A negative price is refused like one that is too high, since
// it would otherwise always pass.
bool ShopController::checkEnoughCash(int price) {
    if (price >= 0 && _game.getUser()->cash() >= price)
        return true;
    offerMore("NOT_ENOUGH_COIN_POPUP_TITLE", [this] { showCashListScreen(); });
    return false;
}

// The order is added before the event is logged, and neither happens when canPay says no. True
// means that the order stands, not that the server has confirmed it.
bool ShopController::makePowerUpPurchase(const PowerUp &pack) {
    if (!purchases.canPay(pack.price))
        return false;
    purchases.add({.request = {{"productId", pack.productId}}, .price = pack.price, .amount = pack.amount});
    _game.trackerManager->logEvent(AnalyticsConstants::BUY_POWER_UP_EVENT,
                                   {{"pack", pack.productId}, {"coins", QString::number(pack.price)}});
    return true;
}

// One of the two callbacks follows: onAnswer for any answer, after the player's number is updated
// and a refusal is told, or onNoAnswer when none comes.
void ShopController::checkAndAllowFreePlaylist(const QJsonObject &claim, std::function<void(bool)> onAnswer,
                                               Callback onNoAnswer) {
    _game.serverCallManager.checkAndAllowFreePlaylist(
        claim,
        [=, this, screen = _game.screenNumber()](const JsonReader &answer) {
            // The number itself is the sign of consent; any answer without it is a refusal.
            const bool isAllowed = answer.has("numberOfFreePlaylistsAvailable");
            answer.update(_game.getUser()->numberOfFreePlaylistsAvailable, "numberOfFreePlaylistsAvailable");
            if (!isAllowed && screen == _game.screenNumber()) {
                const QString title = "FREE_PLAYLIST_ERROR_POPUP_TITLE";
                // The reason comes as a member of its own, not as an error code. It is turned into
                // a code here so that showFailure can look it up, and any other refusal falls to
                // the entry without codes.
                const QString why = answer.has("NotEnoughRequests") ? "NotEnoughRequests"
                                    : answer.has("AlreadyUnlocked") ? "AlreadyUnlocked"
                                                                    : QString();
                showFailure(_game.currentScreen, why,
                            {{{"NotEnoughRequests"}, title, "FREE_PLAYLIST_ERROR_POPUP_DESC"},
                             {{"AlreadyUnlocked"}, title, "FREE_PLAYLIST_ERROR_TWICE_UNLOCKED_POPUP_DESC"},
                             {{}, title, "AUTHENTICATION_ERROR_POPUP_BODY"}});
            }
            onAnswer(isAllowed);
        },
        [=, this] {
            // With no times left, the next refreshGenreListForLocale has to ask the server, whose
            // answer brings "freePlaylists".
            _game.offers.requestedGenreLocales.clear(); // their next answer tells whether there is one
            onNoAnswer();
        });
}

void ShopController::showFreeCoins(const QString &type) {
    OfferWallBridge &offers = OfferWallBridge::instance();
    if (!offers.isConnected())
        return _game.currentScreen.showOneButtonPopup({.title = TranslationManager::getText("NO_FREE_COINS_TITLE"),
                                                       .text = TranslationManager::getText("NO_FREE_COINS_DESC")});
    // They cover the game.
    _game.ofPlayer.addOnce(ApplicationEvents::instance().activated,
                           [this] { _game.homeRefresh->getUserData(HomeRefresh::EARNED_COINS); });
    // The offers need to know whose coins are earned, so the id is set before they show. The
    // listener above is in place by then too, and fetches the new coins once the game is active
    // again.
    offers.setUserID(_game.getUserId());
    offers.showOffers();
    _game.trackerManager->logEvent(AnalyticsConstants::SHOW_FREE_COINS_EVENT, {{"type", type}});
}
