/*
 * Splits the people to invite into batches and joins the answers to them into one outcome. The
 * calls alternate: next() hands out the ids of a batch, take() receives the answer to it, and an
 * empty list from next() ends the round. Only then is outcome() read.
 */
#include "logic/challenges/InvitationBatches.h"

#include "logic/records/Friend.h"

#include <gtest/gtest.h>

namespace {

std::vector<std::shared_ptr<Friend>> peopleToInvite(int count) {
    std::vector<std::shared_ptr<Friend>> people;
    for (int i = 0; i < count; ++i)
        people.emplace_back(std::make_shared<Friend>())->facebookId = QString::number(i);
    return people;
}

// What the dialog of the network says about them.
QJsonObject sent(const QString &request, const QStringList &ids) {
    QString params = "request=" + request;
    // arg() also sees markers in the encoded brackets %5B and %5D, but two values fill only the
    // lowest numbers, %1 and %2, so the brackets stay as they are.
    for (int i = 0; i < ids.size(); ++i)
        params += QString("&to%5B%1%5D=%2").arg(QString::number(i), ids[i]);
    return {{"params", params}};
}

} // namespace

TEST(InvitationBatches, inviteEverybodyOnceAndInOrder) {
    const auto people = peopleToInvite(120);
    InvitationBatches batches(people);
    QList<qsizetype> sizes;
    // The size is added after take(), so the first request is named r0.
    for (QStringList ids; !(ids = batches.next()).isEmpty(); sizes << ids.size())
        batches.take(sent(QString("r%1").arg(sizes.size()), ids));
    EXPECT_EQ(sizes, QList<qsizetype>({50, 50, 20}));
    const FacebookInvitation &outcome = batches.outcome();
    EXPECT_EQ(*outcome.friends, people);
    ASSERT_EQ(outcome.to.size(), 120);
    // Sorted as text, index 10 would come before index 2 and the ids would lose their order.
    EXPECT_EQ(outcome.to[11] + ' ' + outcome.to[119], "11 119") << "the eleventh comes after the second";
    EXPECT_EQ(outcome.requests.join(' '), "r0 r1 r2");
    EXPECT_EQ(outcome.error, "");
}

TEST(InvitationBatches, leaveOutWhatFailedUnlessThatIsAll) {
    // The 51 people make batches of 50 and 1. A failed batch drops out with its friends while the
    // other succeeds; if both fail, the outcome keeps the error and the one friend of the last.
    // The entry with index 2000000000 is left out, but its batch still counts.
    const struct {
        QJsonObject first, second;
        QString to, error;
        size_t friends;
    } cases[]{
        {{}, sent("r", {"50"}), "50", "", 1},
        {sent("r", {"0"}), {{"params", "error=busy"}}, "0", "", 50},
        {{}, {{"params", ""}}, "", "invalid return", 1},
        {{}, {{"params", "error=not%20now"}}, "", "not now", 1},
        {sent("r", {"0"}), {{"params", "to[2000000000]=7&to[1]=8"}}, "0 8", "", 51},
    };
    for (const auto &[first, second, to, error, friends] : cases) {
        InvitationBatches batches(peopleToInvite(51));
        for (const QJsonObject &answer : {first, second}) {
            batches.next();
            batches.take(answer);
        }
        EXPECT_TRUE(batches.next().isEmpty());
        EXPECT_EQ(batches.outcome().to.join(' '), to);
        EXPECT_EQ(batches.outcome().error, error);
        EXPECT_EQ(batches.outcome().friends->size(), friends);
    }
}
