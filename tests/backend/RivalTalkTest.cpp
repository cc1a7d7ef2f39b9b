/*
 * Checks that a rival answers a chat message with one of its own lines for the right occasion, in
 * English and in Japanese.
 */
#include "game/RivalTalk.h"

#include "platform/World.h"

#include <gtest/gtest.h>

TEST(RivalTalkTest, answersWhatWasSaid) {
    World world(Clock::Mode::ByHand, {});
    const backend::Catalogue catalogue;
    const backend::Rival &maya = *catalogue.rival("101");
    const struct {
        QString said, occasion;
    } cases[]{
        {"Thanks, you too!", "thanks"}, {"ありがとう", "thanks"}, {"Who is that?", "question"},
        {"誰ですか？", "question"},     {":-)", "smiley"},        {"😀", "smiley"},
        {"I love that one", "reply"},   {"面白い", "reply"},
    };
    for (const auto &[said, occasion] : cases) {
        backend::Contact contact;
        // The rival spoke first and the player last, so the player's words are what is to be
        // answered.
        contact.messages = {{1, "101", "All aboard.", {}, {}}, {2, "7", said, {}, {}}};
        const QString answer = backend::RivalTalk(catalogue, maya).answer(contact, nullptr);
        EXPECT_TRUE(maya.lines.texts(occasion).contains(answer)) << qPrintable(said + " -> " + answer);
        // A brace left in the answer would be a placeholder that was not filled.
        EXPECT_FALSE(answer.contains('{'));
    }
}
