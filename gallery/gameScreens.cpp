/*
 * Gives the signed-in player a past by way of the game's own controllers and server calls, then
 * returns named functions that each show one screen. The order counts: quizzes are played first,
 * the refresh then fetches the challenges, and the lists of opponents, strangers and peers are
 * made from what has come. Requests are only asked for at first; wait moves the clock so that
 * their answers are there before they are read. The functions keep references into the game and
 * may be called only while it lives.
 */
#include "gallery/gameScreens.h"

#include "logic/controller/AchievementController.h"
#include "logic/controller/ChatController.h"
#include "logic/controller/FriendsController.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/ProfileController.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/SettingsController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/IScreenManager.h"
#include "logic/records/Friend.h"
#include "logic/records/Movie.h"
#include "logic/records/OpponentDetails.h"
#include "logic/records/PvPStatus.h"
#include "logic/records/quizSize.h"
#include "logic/showtimes/FandangoMovie.h"
#include "lumosdk/services/user/UserService.h"
#include "platform/World.h"

namespace {

// Lets everything arrive that has been asked for.
void wait() {
    // The clock is moved by hand, so this takes no real second; it runs what falls due within one.
    World::current().clock.advance(1000);
}

// Plays one turn: asks for a quiz and sends a result from within the answer, so the result cannot
// overtake the quiz. Both have to get through during the one wait at the end.
void playAgainst(const QString &opponentId) {
    Game &game = Game::instance();
    QJsonArray answers;
    // The times grow by 700 a question, 1500, 2200, 2900 and so on, and the indices go round
    // through the possible answers, so the turn is not uniform.
    for (int i = 0; i < QUESTIONS_OF_QUIZ; ++i)
        answers << QJsonObject{{"answerTime", 1500 + 700 * i}, {"answerIndex", i % ANSWERS_OF_QUESTION}};
    QJsonObject turn{{"userId", game.getUserId()}, {"opponentId", opponentId}};
    const QJsonObject result{{"userId", game.getUserId()}, {"opponentId", opponentId}, {"answers", answers}};
    // The player must have at least one genre, since front on an empty list is undefined.
    turn["playlistId"] = game.getUser()->getGenres().front()->id;
    game.serverCallManager.getQuiz(
        turn, [&game, result](const JsonReader &) { game.serverCallManager.sendQuizResult(result, {}, {}); });
    wait();
}

// Asks for all opponents in one request. The callback shares the list that is returned, so it is
// filled during the wait; its order is that of the answer and need not be that of the challenges.
OpponentList detailsOf(const ChallengeList &challenges) {
    Game &game = Game::instance();
    const auto opponents = emptyList<OpponentDetails>();
    QStringList ids;
    for (const auto &challenge : *challenges)
        ids << challenge->opponentId;
    game.serverCallManager.getOpponentsDetails(game.getUserId(), ids, [opponents](const JsonReader &answer) {
        for (const JsonReader &json : answer.objects("details"))
            opponents->push_back(std::make_shared<OpponentDetails>(json));
    });
    wait();
    return opponents;
}

// The contacts at the platform, of whom every other one has yet to hear of the game.
FriendList friends() {
    const Game &game = Game::instance();
    game.friendsController->showLumoFriendsList();
    wait();
    const auto friends = emptyList<Friend>();
    for (const auto &contact : *game.friendsController->getLumoFriendsArrayAsFriendObject()) {
        // A copy, so that the change of isPlaying does not reach the record the controller handed
        // out.
        const auto person = std::make_shared<Friend>(*contact);
        // The size is read before the person is added: it is 0, 2, 4 for the first, third and
        // fifth, who play, and odd for those between them.
        person->isPlaying = friends->size() % 2 == 0;
        friends->push_back(person);
    }
    return friends;
}

// Sends one request for each stranger and waits once for all of them. Peers are added as their
// answers come, and a request that fails adds none, so the result may be shorter than the list of
// strangers.
PeerList peopleNearby(const OpponentList &strangers) {
    const auto peers = std::make_shared<PeerList::element_type>();
    for (const auto &stranger : *strangers)
        UserService::instance().getUser(stranger->id).onSuccess([peers](LumoUser *user) {
            peers->push_back(user->profile());
        });
    wait();
    return peers;
}

} // namespace

std::vector<GameScreen> gameScreens() {
    Game &game = Game::instance();
    IScreenManager &screens = *game.screenManager;
    SettingsController &settings = *game.settingsController;
    ShopController &shop = *game.shopController;
    ProfileController &profiles = *game.profileController;

    profiles.fetchProfileDetails({.profileId = "112"}); // the first look at somebody gives all of them a past
    // These games are what the refresh below finds; the challenges and the details of the
    // challengers come from them.
    for (const char *opponentId : {"101", "103", "108"})
        playAgainst(opponentId);
    game.homeRefresh->getUserData(HomeRefresh::RETURN);
    wait();
    // Read only after the wait, when the refresh has had time to fill the session.
    const auto challenges = game.session.pvpStatusArray;
    const auto challengers = detailsOf(challenges);
    GameConstants::instance().randomVersion = 1; // the server suggests players
    game.pvpController->fetchBestMatchesDetails();
    wait();
    // The setting holds just for this one request and its answer, so the screens shown later run
    // with 0 again.
    GameConstants::instance().randomVersion = 0;
    const auto strangers = game.matchProxy.bestMatchesDetails;
    const auto peers = peopleNearby(strangers);
    // Both lists must have an entry here, as front is not guarded. The games played above and the
    // suggested players are there to provide them.
    const QString opponent = challenges->front()->opponentId, stranger = strangers->front()->id;
    // The friend list is shown without an argument, so its people have to be in the session
    // beforehand.
    game.session.friendsArray = friends();
    // Both profiles are asked for together and share one wait. Only after it can the proxy hand
    // them out below.
    for (const QString &id : {opponent, game.getUserId()})
        profiles.fetchProfileDetails({.profileId = id});
    wait();
    const auto own = game.profileProxy.getProfileDetails(game.getUserId()),
               theirs = game.profileProxy.getProfileDetails(opponent);

    // One made-up film serves both the showtimes and the screen without a trailer, so neither
    // depends on what the server knows.
    const auto film = std::make_shared<const Movie>(JsonReader(
        QJsonObject{{"title", "A Comet for Clara"}, {"actor", "Lena Bruhn"}, {"director", "Theo Marchetti"}}));
    FandangoMovie showtimes("1", film->title);
    for (const auto &[name, address] : {std::pair("Corner Screen", "88 Station Road"), {"The Orpheum", "3 Mill Lane"}})
        showtimes.addTheater(std::make_shared<FandangoTheater>(FandangoTheater{name, name, address}));

    // Two later entries call this before they show their own screen, so that they appear after the
    // welcome screen as it stands once its second has passed.
    const auto showWelcome = [&screens] {
        screens.showSignupScreen({});
        wait();
    };

    // The functions run after this one has returned. Locals such as challenges, peers and film are
    // therefore captured by copy, while & is used just for the references declared above, which
    // lead to objects of the game and not to this stack. A new entry that uses another local must
    // name it in its capture list.
    return {
        {"home", [&, challenges] { screens.refreshPlayScreen(challenges); }},
        {"new-game", [&] { game.pvpController->showCreateGameScreen(); }},
        {"find-player", [&] { screens.showEmailInputScreen(); }},
        {"nearby", [&, peers] { screens.showLocalMatchScreen(peers); }},
        {"friends", [&] { screens.showFriendListScreen(); }},
        {"contacts", [&] { screens.showLumoFriendsListScreen(); }},
        {"friend-selector", [&] { screens.showSocialFeaturesFriendListScreen(); }},
        {"invite-friends", [&] { screens.showInviteFacebookFriendsListScreenWithCallback({}, {}, 50); }},
        {"shop-popcorn", [&] { shop.showShopScreen(); }},
        {"shop-coins", [&] { shop.showCashListScreen(); }},
        {"shop-playlists", [&] { shop.showGenreList(); }},
        {"shop-vip", [&] { shop.showVipShop(""); }},
        {"region", [&] { screens.showPlaylistRegionScreen(); }},
        {"playlist", [&] { shop.showPlaylistInfo(game.getUser()->getGenres().front()->id, ""); }},
        {"settings", [&] { settings.showSettingsScreen(); }},
        {"account", [&] { settings.showAccountSettingsScreen(); }},
        {"account-facebook", [&] { screens.showAccountSettingsFBScreen(game.getUser()); }},
        {"advanced-settings", [&] { settings.showAdvancedSettings(); }},
        {"linked-accounts", [&] { settings.showLinkedAccounts(); }},
        {"legal", [&] { settings.showLegalTermsScreen(); }},
        {"achievements", [&] { game.achievementController->showAchievements(); }},
        {"chat", [&, opponent] { game.chatController->showChat(opponent); }},
        {"statistics", [&, opponent] { game.chatController->showStats(opponent); }},
        {"profile", [&, opponent] { profiles.showProfileFromId(opponent); }},
        {"profile-new", [&, stranger] { profiles.showProfileFromId(stranger); }},
        {"profile-own", [&] { profiles.showUserProfile(); }},
        {"edit-profile", [&, own] { profiles.editProfile(own); }},
        {"big-picture", [&] { profiles.showBigPicture("555"); }},
        {"opponents", [&, theirs] { profiles.showCurrentOpponents(theirs); }},
        {"playlists", [&, theirs] { profiles.showPlaylists(theirs); }},
        {"liked-films", [&, theirs] { profiles.showLikes(theirs); }},
        {"new-challenge",
         [&, challengers, challenges] { screens.showNewChallengeDetailsScreen(challengers, challenges, false); }},
        {"best-matches", [&, strangers] { screens.showBestMatchesScreen(strangers, 0); }},
        {"showtimes", [&, film, showtimes] { screens.showFandangoInfo(film, showtimes); }},
        {"no-trailer", [&, film] { screens.showYouTubePopUp(film, {}); }},
        {"welcome", showWelcome},
        {"permission-refused",
         [&, showWelcome] {
             showWelcome();
             screens.showPermissionRefusedScreen();
         }},
        {"sign-up-facebook",
         [&, showWelcome] {
             showWelcome();
             screens.showCreateUserWithFacebook("ann@x.org");
         }},
    };
}
