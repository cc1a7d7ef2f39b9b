/*
 * Opens the game's pages one after another against a backend object and gathers what
 * unreadableTexts reports, so that one test lists its faults together when it ends. A page goes
 * through look, which runs the callback that opens it, lets game time pass, reads the stage and
 * may save a picture. The parameterised tests share a fixture that holds the server, the game and
 * the set of faults. Order matters, since several steps tap a button on the page that the step
 * before left open, and changed user data stays for the later steps. The last test needs no locale
 * and checks long names screen by screen.
 */
#include "gallery/gameScreens.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/ShareController.h"
#include "logic/GameConstants.h"
#include "logic/GameUser.h"
#include "logic/interstitials/InterstitialsDefinition.h"
#include "logic/records/Friend.h"
#include "logic/records/Movie.h"
#include "logic/records/PvPStatus.h"
#include "logic/records/ScreenshotData.h"
#include "logic/screens/IHomeScreens.h"
#include "logic/screens/IInterstitialScreens.h"
#include "logic/screens/IQuizScreens.h"
#include "logic/screens/ISharingScreens.h"
#include "logic/texts/TranslationManager.h"
#include "main/AutoPlayer.h"
#include "main/PlayedGame.h"
#include "platform/Assets.h"
#include "support/unreadableTexts.h"
#include "ui/popups/GeneralPopup.h"
#include "ui/screenManager/ScreenManager.h"

#include <gtest/gtest.h>
#include <QRegularExpression>

// Goes through the game in every language and finds texts that a player could not read. With PICTURES=540x1200 in
// the environment it does so on a screen of this size, and leaves a picture of each page for people to look at.

namespace {

// Matches an opening mark such as {name} as well as a closing one such as {/name}. Braces with a
// space between them do not match, because \w+ takes letters, digits and underscores.
const QRegularExpression PLACEHOLDER("\\{/?\\w+\\}");

// 540x1200 gives a width of 540 and a height of 1200, and without the variable the screen is 640
// by 960. A value without an x is one single part, so it serves as both sides, and a part that is
// no number becomes 0.
QSize screenSize() {
    const QStringList sides = qEnvironmentVariable("PICTURES", "640x960").split('x');
    return {sides.first().toInt(), sides.last().toInt()};
}

struct Languages : testing::TestWithParam<QString> {
    using Show = std::function<void()>;

    // The members are built before this body runs, so the game already exists when its texts are
    // replaced by those of the locale.
    Languages() {
        server.rivalsPlayAtOnce();
        TranslationManager::importTextForLocale(GetParam());
    }
    // The comparison of the joined list with an empty string gives one failure that shows all
    // faults, sorted by place. An empty set joins to "" and passes.
    ~Languages() override { EXPECT_EQ(QStringList(faults.begin(), faults.end()).join('\n').toStdString(), ""); }

    // Splitting an empty report would yield one empty part, and a readable page would then count
    // as a fault. SkipEmptyParts prevents that. As faults is a set, the same fault at the same
    // place is kept once, however often the place is read.
    void read(const NodePtr &node, const QString &place) {
        for (const QString &fault : QString::fromStdString(unreadableTexts(*node)).split('\n', Qt::SkipEmptyParts))
            faults.insert(place + ": " + fault);
    }
    // Here it matters only that the variable is set; its value is used by screenSize. The locale
    // in the name keeps the languages from overwriting each other's pictures.
    void savePicture(const QString &place) {
        if (qEnvironmentVariableIsSet("PICTURES"))
            game.savePicture("Language-" + place + '-' + GetParam());
    }
    // The one with the longest texts.
    ScreenshotData weeklyPicture() {
        // Drawing comes first, so that the copied frame shows what is on the stage now and not
        // what was drawn at some earlier time.
        game.stage.draw();
        return {game.stage.frame().copy(), hub.shareController->getDescriptionForWeeklyTournamentOnFb(12, 5, 3),
                hub.shareController->getDescriptionForWeeklyTournamentOnTwitter(12, 3)};
    }
    // The wait lies between opening and reading so that the texts are judged once the page has had
    // time to come in. The picture is taken last and shows the state that was read.
    void look(const QString &place, const Show &show) {
        show();
        game.wait(1500);
        read(game.stage.root, place);
        savePicture(place);
    }
    // The places are visited in the order in which they are listed, and an entry may count on the
    // page that the former one left.
    void readAll(std::initializer_list<std::pair<const char *, Show>> places) {
        for (const auto &[place, show] : places)
            look(place, show);
    }

    // The order of these members matters. The game is given the server, and hub and screens are
    // fetched from Game::instance() after the game has been built. Destruction goes the other way,
    // so the game ends before its server does.
    backend::Backend server;
    PlayedGame game{server, screenSize()};
    Game &hub = Game::instance();
    // The cast to a reference throws if the screen manager is of another type, so a wrong set-up
    // ends here and not in the middle of a test.
    ScreenManager &screens = dynamic_cast<ScreenManager &>(*hub.screenManager);
    const std::shared_ptr<const Movie> film = std::make_shared<Movie>(JsonReader(
        QJsonObject{{"title", "A Comet for Clara"}, {"actor", "Lena Bruhn"}, {"director", "Theo Marchetti"}}));
    std::set<QString> faults;
};

// The locale becomes the end of the test's name. GoogleTest accepts letters, digits and
// underscores there, so a locale with a hyphen would not do.
INSTANTIATE_TEST_SUITE_P(, Languages, testing::ValuesIn(TranslationManager::SUPPORTED_LOCALE),
                         [](const auto &each) { return each.param.toStdString(); });

} // namespace

TEST_P(Languages, fitOnScreens) {
    for (const GameScreen &screen : gameScreens()) {
        look(screen.name, screen.show);
        // The button belongs to the page just shown, so it has to be tapped before the loop opens
        // the next screen.
        if (screen.name == "best-matches")
            look("best-matches-shuffle", [&] { game.tap("refreshButton"); });
    }
    // From "welcome" on the entries form a chain: the first button leads to the sign-up page, the
    // Back key returns from it, and the two taps after that go on to the log-in and the forgotten
    // password. Moving one of them breaks those behind it.
    readAll({
        {"publish-on-facebook", [&] { screens.showScreenshotPublishFacebook(weeklyPicture()); }},
        {"publish-on-twitter", [&] { screens.showScreenshotPublishTwitter(weeklyPicture()); }},
        {"welcome", [&] { screens.showSignupScreen({}); }},
        {"sign-up", [&] { game.tap("emailButton"); }},
        {"welcome-again", [&] { Play::press(Qt::Key_Back); }},
        {"log-in", [&] { game.tap("loginButton"); }},
        {"forgot-password", [&] { game.tap("forgotPasswordButton"); }},
    });
}

TEST_P(Languages, fitOnPopUps) {
    const auto maya = std::make_shared<PvPStatus>();
    maya->opponentName = "Maya Lindqvist";
    // The flag is global and is not set back, so the entries after "PopcornOrParlezo" are shown
    // with it on.
    const auto askForPopcorn = [&](bool hasMessenger) {
        GameConstants::instance().isParlezoOut = hasMessenger;
        screens.showUserPowerUpConfirmationPopup("Maya", {}, {});
    };
    const auto ask = [&](const char *title, const char *text) {
        screens.showTwoButtonPopup({TranslationManager::getText(title), TranslationManager::getText(text)});
    };
    readAll({
        {"TooMany", [&] { screens.showTooManyChallengesPopUp(); }},
        {"TooManyVip", [&] { screens.showTooManyChallengesVipPopUp(); }},
        {"TooManyRandom", [&] { screens.showTooManyRandomChallengesPopUp(); }},
        {"Delete", [&] { screens.showDeleteUserConfirmationPopUp(maya); }},
        {"BonusCoins", [&] { screens.showBonusPopUp("coin", 250); }},
        {"BonusPopcorn", [&] { screens.showBonusPopUp("powerup", 20); }},
        {"BonusVip", [&] { screens.showBonusPopUp("vip", 30); }},
        {"Facebook", [&] { screens.showNotSignedWithFBPopUp("social", {}); }},
        {"FacebookAgain",
         [&] {
             // The user keeps this id for the rest of the test, which is why the plain "Facebook"
             // entry has to come before this one.
             hub.getUser()->facebookId = "7"; // has had the coins for it
             screens.showNotSignedWithFBPopUp("social", {});
         }},
        {"NotInvited", [&] { ask("CANCEL_FACEBOOK_REQUEST", "CONFIRM_CANCEL_INVITABLE_FACEBOOK_REQUEST"); }},
        {"NotTold", [&] { ask("CANCEL_FACEBOOK_REQUEST", "CONFIRM_CANCEL_FACEBOOK_REQUEST"); }},
        {"InviteFriend", [&] { screens.showInviteFriendPopUp(); }},
        {"ShareFilm", [&] { screens.showSocialFeaturePopUp("fb", true, film); }},
        {"TellAFriend", [&] { screens.showSocialFeaturePopUp("tellAFriend", true, film); }},
        {"EmailAction", [&] { screens.showEmailActionPopUp(); }},
        {"ChatClosed", [&] { screens.showInfoBannedUserPopup(); }},
        {"ChatSoon", [&] { screens.showInfoChatMessageEnabledInPopup("Maya Lindqvist", 3, 5); }},
        {"Popcorn", [&] { askForPopcorn(false); }},
        {"PopcornOrParlezo", [&] { askForPopcorn(true); }},
        {"NoPicture", [&] { screens.showNoPictureExplanationPopUp(); }},
        {"Nudge", [&] { screens.showNudgePopup("1", {}); }},
        {"VipExtended", [&] { screens.showVipExtendedPopUp(); }},
        {"FreeCoins", [&] { screens.showFreeCoinsPopUp(); }},
        {"VipIntroduction", [&] { screens.showVipIntroduction(); }},
        {"PublishOptions", [&] { hub.sharingScreens.showScreenshotPublishOptions({}); }},
        {"PublishHighScore", [&] { hub.sharingScreens.showHighScorePublishPopup("facebook", weeklyPicture()); }},
    });
    // The English file merely supplies the keys; the texts come from getText and so from the
    // locale under test. In this way a new popup text is covered without an entry in the list
    // above.
    for (const QString &key : readTextFiles(assetPath("texts/en")).keys()) {
        // BONUS_POPUP_TITLE, for example, is tried in the place of the title with an empty body. A
        // key with POPUP_BODY or POPUP_DESC anywhere in it is tried as the body with an empty
        // title.
        const bool isTitle = key.endsWith("POPUP_TITLE");
        if (!isTitle && !key.contains("POPUP_BODY") && !key.contains("POPUP_DESC"))
            continue;
        // Each placeholder in the text is replaced by the full name, so a text with two of them is
        // measured with the name in it twice.
        const QString text = TranslationManager::getText(key).replace(PLACEHOLDER, maya->opponentName);
        read(std::make_shared<GeneralPopup>(TwoButtonPopup{isTitle ? text : "", isTitle ? "" : text}), key);
    }
}

TEST_P(Languages, fitBetweenTwoQuizzes) {
    // The popup of the previous page is removed first. Several variants share one id, hence the
    // second argument: showPage("freePl", "inviteFreePlaylist5") notes its faults under freePl but
    // saves the picture as Page-inviteFreePlaylist5.
    const auto showPage = [&](const QString &id, const QString &picture = {}) {
        screens.removePopup();
        Interstitial page{.id = id};
        page.params = JsonReader(QJsonObject{{"itunesPrice", "2.99"}});
        hub.interstitialScreens.showInterstitial(page);
        game.wait(5000);
        read(game.stage.root, id);
        savePicture("Page-" + (picture.isEmpty() ? id : picture));
    };
    const auto maya = std::make_shared<Friend>();
    maya->firstName = "Maya";
    maya->lastName = "Lindqvist";
    // The same friend goes in seven times, which is enough to fill the list without seven
    // different records.
    for (int i = 0; i < 7; ++i)
        hub.session.cadenzoFriendsArray->push_back(maya);
    for (const Interstitial &page : InterstitialsDefinition::getInterstitials())
        if (page.id != Interstitial::AD)
            showPage(page.id);
    // The flags add up: the third page is shown with all three of them set.
    for (const char *flag : {"inviteFreePlaylist5", "inviteFreePlaylist10", "inviteFreePlaylist25"}) {
        hub.getUser()->flags[flag] = 1;
        showPage("freePl", flag);
    }
    GameConstants::instance().randomVersion = 1;
    hub.pvpController->fetchBestMatchesDetails();
    game.wait(1000);
    showPage("bestMatches");

    // These four join the list after the earlier pages were shown, so "vipFriends" is a view of
    // the vip page with such opponents present.
    for (const char *name : {"Maya", "ruth_on_reel", "Oskar", "Jim"}) {
        const auto challenge = std::make_shared<PvPStatus>();
        challenge->opponentName = name;
        challenge->hasVip = challenge->isOpponentFriendWithUser = true;
        hub.session.pvpStatusArray->push_back(challenge);
    }
    showPage("vip", "vipFriends");
    showPage("rateAppCustom");
    // These taps lead on from the rating page. The result is read by hand because showPage would
    // open a page of its own instead.
    game.tap("star2");
    game.tap("button");
    game.wait(1500);
    read(game.stage.root, "feedback");
    savePicture("Page-feedback");
}

TEST_P(Languages, fitAroundAQuiz) {
    // Makes one challenge for each pair of own and other score. {12, 9} is a week in which the
    // player was ahead, {0, 4} one in which the rival was.
    const auto lastWeek = [](const std::vector<std::pair<int, int>> &scores) {
        const auto challenges = emptyList<PvPStatus>();
        for (const auto &[own, other] : scores) {
            const auto maya = challenges->emplace_back(std::make_shared<PvPStatus>());
            maya->opponentName = "Maya Lindqvist";
            maya->userPreviousWeeklyScore = own;
            maya->opponentPreviousWeeklyScore = other;
        }
        return challenges;
    };
    // Both calls get the same challenges, so the animation runs over a play screen that lists
    // them. Together with the wait in look, 2500 pass before the texts are read.
    const auto showWeek = [&](const ChallengeList &challenges) {
        hub.homeScreens.showPlayScreen(challenges);
        hub.quizScreens.showResetWeeklyScoreAnimation(challenges, false);
        game.wait(1000);
    };
    hub.getUser()->flags = {}; // no beginner any more
    hub.quizController->shuffleGenres();
    readAll({
        {"Pick", [&] { hub.quizScreens.showSelectGenreScreen(); }},
        {"Week",
         [&] {
             showWeek(lastWeek({{12, 9}, {3, 1}, {0, 4}, {1, 7}}));
         }},
        {"WeekReward", [&] { game.tap("nextButton"); }},
        {"WeekLost",
         [&] {
             showWeek(lastWeek({{0, 1}}));
         }},
    });
}

TEST_P(Languages, fitInQuizzesAndTheirResults) {
    screens.refreshPlayScreen(hub.session.pvpStatusArray);
    AutoPlayer ann(game);
    int step = 0;
    ann.playUntil([&] {
        // Set again at each step because challenges may join the list while the game is played.
        for (const auto &challenge : *hub.session.pvpStatusArray)
            challenge->isFbFriend = true; // who pay a bonus
        read(game.stage.root, "Quiz");
        // Step 12 is saved as Quiz101 and step 24 as Quiz102. Counting from 100 gives names of
        // equal length, which sort in the order of play.
        if (++step % 12 == 0)
            savePicture("Quiz" + QString::number(100 + step / 12));
        return server.server.count("/game/quiz/finish/") == 3;
    });
}

TEST(LongNames, fitOnScreens) {
    backend::Backend server;
    server.rivalsPlayAtOnce();
    // The names are changed before the game starts, so it already loads them at the beginning.
    // Rival 101 is odd and gets the first name with the hyphen; an id that is no number counts as
    // 0 and gets the other.
    for (auto &[id, rival] : server.state.players) {
        rival.firstName = id.toInt() % 2 ? "Maximiliana-Theodora" : "Wilhelmina";
        rival.lastName = "von Wolfenstein-Sigmaringen";
    }
    PlayedGame game(server);
    // The player's own record is found by the id that the running game reports, so this can happen
    // only after the start.
    backend::Player &ann = *server.state.player(Game::instance().getUserId());
    ann.firstName = "Anneliese-Katharina";
    ann.lastName = "Featherstonehaugh-Cholmondeley";
    for (const GameScreen &screen : gameScreens()) {
        screen.show();
        game.wait(1500);
        EXPECT_EQ(unreadableTexts(*game.stage.root), "") << screen.name.toStdString();
    }
}
