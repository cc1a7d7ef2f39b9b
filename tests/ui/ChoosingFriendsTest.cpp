/*
 * Plays through the two screens on which friends are chosen, one to invite them and one to hand a
 * single friend to a callback. The fixture fills the session with friends and puts a fake network
 * in place, whose dialog stays open until a test completes it. Finished invitations are collected
 * by the callback that pick() passes on. The locale screen is shown first, so that isBack() can
 * tell whether the list has closed.
 */
#include "logic/texts/TranslationManager.h"
#include "lumosdk/utils/TriggerFuture.h"
#include "PlayerOnStage.h"
#include "support/unreadableTexts.h"
#include "ui/screens/friends/InviteFacebookFriendsListScreen.h"
#include "ui/screens/friends/SocialFeaturesFriendSelectorScreen.h"
#include "ui/screens/SelectLocaleScreen.h"

#include <gtest/gtest.h>

namespace {

// Lists from which friends are chosen for something else than a game.
struct ChoosingFriends : testing::Test {
    // Its dialog is open until the test answers.
    struct Network final : IFacebook {
        Future<QJsonObject> inviteFriends(const QString &, const QStringList &ids, const QJsonObject &) override {
            asked << ids.size();
            // The caller gets a future of the same dialog that is kept here, so completing the
            // member answers the caller. Each call replaces it.
            return dialog = TriggerFuture<QJsonObject>();
        }
        TriggerFuture<QJsonObject> dialog;
        QList<qsizetype> asked;
    };

    explicit ChoosingFriends(QSize size = {640, 960})
        : game(size) {
        game.hub->facebookInterface = network;
        game.screens->showSelectLocaleScreen();
        // Ada is the only one who plays already. The loops add twelve who do not.
        know("Ada", "Lindqvist").isPlaying = true;
        for (const char *first : {"Ben", "Carla", "Dora", "Éva"})
            for (const char *last : {"Asante", "Okafor", "Winter"})
                know(first, last);
    }
    Friend &know(const QString &first, const QString &last) {
        // The list holds shared pointers, so the reference stays good when the list grows.
        Friend &person = *game.hub->session.friendsArray->emplace_back(std::make_shared<Friend>());
        person.firstName = first;
        person.lastName = last;
        person.facebookId = first + last;
        return person;
    }
    void pick(int autoSelect = -1) {
        // Ben Okafor is left out by his full name, which leaves eleven of the twelve to invite.
        game.screens->showInviteFacebookFriendsListScreenWithCallback(
            {"Ben Okafor"}, [this](const FacebookInvitation &invitation) { invitations.push_back(invitation); },
            autoSelect);
        game.tick(2);
    }
    void tap(const char *name) {
        game.tap(*game.text(name));
        game.tick(2);
    }
    bool isBack() const { return game.screens->current<SelectLocaleScreen>() != nullptr; }
    QStringList invited() const {
        QStringList names;
        // Reads the last invitation, so there must have been one.
        for (const auto &person : *invitations.back().friends)
            names << person->getFullName();
        return names;
    }

    PlayerOnStage game;
    const std::shared_ptr<Network> network = std::make_shared<Network>();
    std::vector<FacebookInvitation> invitations;
};

struct ChoosingFriendsOnATablet : ChoosingFriends {
    ChoosingFriendsOnATablet()
        : ChoosingFriends({1536, 2048}) {}
};

} // namespace

TEST_F(ChoosingFriends, invitesThoseWithATick) {
    pick();
    EXPECT_FALSE(game.says("Ada Lindqvist")) << "plays already";
    EXPECT_FALSE(game.says("Ben Okafor")) << "was left out";
    game.tap("inviteButton");
    EXPECT_TRUE(network->asked.isEmpty()) << "nobody has a tick";
    // Ben Winter is tapped twice and loses his tick again, so two friends remain.
    for (const char *name : {"Carla Asante", "Ben Winter", "Ben Asante", "Ben Winter"})
        tap(name);
    game.savePicture("InviteFriends");
    game.tap("inviteButton");
    game.tap("inviteButton");
    EXPECT_EQ(network->asked, QList<qsizetype>({2})) << "one dialog at a time";
    game.tick(2);
    game.savePicture("InviteFriendsWaiting");
    network->dialog.complete({{"params", "request=1&to[0]=5&to[1]=6"}});
    EXPECT_TRUE(isBack());
    EXPECT_EQ(invited().join(", "), "Carla Asante, Ben Asante");
}

TEST_F(ChoosingFriends, ticksSomeAndTakesOnlyTheseBack) {
    // The tick set by hand counts towards the five: the button adds four and not five.
    pick(5);
    tap("Ben Winter");
    game.tap("autoSelect");
    game.tick(2);
    game.savePicture("InviteFriendsAutoSelect");
    game.tap("inviteButton");
    EXPECT_EQ(network->asked.takeLast(), 5);
    game.tap("backButton");

    // Fifty is more than the eleven there are. The second tap on the button takes back its own
    // ticks, and only Ben Winter, ticked by hand, is asked.
    pick(50);
    tap("Ben Winter");
    game.tap("autoSelect");
    game.tap("autoSelect");
    game.tap("inviteButton");
    EXPECT_EQ(network->asked.takeLast(), 1);
    network->dialog.complete({{"params", "request=1&to[0]=5"}});
    EXPECT_EQ(invited().join(", "), "Ben Winter");
}

TEST_F(ChoosingFriends, invitesNobodyAfterThePlayerHasLeft) {
    // With these there are 71 to choose from. Sixty are to be ticked, yet one dialog takes no more
    // than 50.
    for (int i = 0; i < 60; ++i)
        know("Zoe", QString::number(i));
    // Another screen lies below the list this time. Were the late answer to go back once more, the
    // locale screen would show.
    game.screens->showEmailInputScreen();
    pick(60);
    game.tap("autoSelect");
    game.tap("inviteButton");
    const auto dialog = network->dialog;
    game.tap("backButton");
    // The answer comes after the list has closed; it must neither reach the callback nor change
    // the screen.
    dialog.complete({{"params", "request=1&to[0]=5"}});
    EXPECT_EQ(network->asked, QList<qsizetype>({50}));
    EXPECT_TRUE(invitations.empty());
    EXPECT_FALSE(isBack()) << "the screen before stays";
}

TEST_F(ChoosingFriends, handsTheChosenOneOver) {
    Friend &ada = *game.hub->session.friendsArray->front();
    ada.isPlayingAgainstUser = ada.isWaitingForHisTurn = true;
    // 300 seconds before now, which the list tells as five minutes.
    ada.lastConnection = double(World::current().clock.wallTime()) / 1000 - 300;
    QStringList heard;
    game.screens->showSocialFeaturesFriendListScreen();
    game.screens->updateFriendsList(
        game.hub->session.friendsArray, [&](const auto &person) { heard << person->firstName; },
        [&] { heard << (isBack() ? "closed" : "too early"); });
    game.tick(2);
    game.savePicture("FriendSelector");
    EXPECT_FALSE(game.says("Their turn"));
    tap("Ada Lindqvist");
    game.tap("inviteButton");
    game.tick(2);
    game.savePicture("FriendSelectorPlaying");
    EXPECT_TRUE(game.says("5 minutes ago"));
    tap("Ada Lindqvist");
    game.tap("backButton");
    // Choosing does not close the list, so Ada can be chosen twice, and the closing is heard last.
    EXPECT_EQ(heard.join(", "), "Ada, Ada, closed");
}

TEST_F(ChoosingFriendsOnATablet, canBeRead) {
    for (const char *locale : {"en", "de", "ja"}) {
        // The language has to change before the screens are built, as they take their texts then.
        TranslationManager::importTextForLocale(locale);
        const auto save = [&](const QString &what) {
            game.tick(2);
            game.savePicture(QString("%1-%2-2048").arg(what, locale));
            EXPECT_EQ(unreadableTexts(*game.stage.root), "") << locale;
            // Leaves the screen, so that each one is opened from the same place.
            game.tap("backButton");
        };
        pick(25);
        game.tap("autoSelect");
        save("InviteFriends");
        game.screens->showSocialFeaturesFriendListScreen();
        save("FriendSelector");
    }
}
