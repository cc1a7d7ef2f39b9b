/*
 * Builds the result page of one film and taps its store button on different systems. Each case
 * starts a player of its own, whose Browser notes the address instead of opening it. The system
 * and the presence of an iTunes address together decide both the look of the button and the way
 * the link is opened.
 */
#include "ui/screens/result/moviePage.h"

#include "logic/records/Question.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/clips/Clip.h"
#include "support/json.h"
#include "ui/PlayerOnStage.h"

#include <gtest/gtest.h>

namespace {

struct Browser final : NativeCapabilities {
    void openURL(const QString &address) override { opened = address; }
    // The prefix tells the two ways out apart, so a case can demand that iTunes links go through
    // processReferralLink and not openURL.
    void processReferralLink(const QString &link) override { opened = "referral " + link; }
    QString opened;
};

} // namespace

TEST(MoviePage, leadsToTheStoreOfTheDevice) {
    const struct {
        QString system, itunesUrl;
        QByteArray look;
        QString opened;
    } cases[]{{"Android", "https://itunes.org/9", "googlePlay", "https://play.google.com/"},
              {"iOS", "https://itunes.org/9", "itunes", "referral https://itunes.org/9"},
              {"iOS", "", "amazon", "https://www.amazon.com/"}};
    for (const auto &[system, itunesUrl, look, opened] : cases) {
        // The Browser has to be in the world before PlayerOnStage sets up its services, hence the
        // callback instead of a later add.
        PlayerOnStage game({640, 960}, {}, [](World &world) { world.add<NativeCapabilities, Browser>(); });
        const auto &browser = dynamic_cast<Browser &>(NativeCapabilities::instance());
        DeviceFacts::instance().manufacturer = system;
        const auto page = makeMoviePage(
            Question(
                json(QString(R"({"type": "Title", "answerIndex": 0, "data": [{"title": "Clara", "itunesUrl": "%1"}]})")
                         .arg(itunesUrl))),
            false);
        game.stage.root->add(page);
        // One clip named "amazon" serves all the stores; its label tells which one it stands for.
        EXPECT_EQ(page->child("s")->child<Clip>("amazon")->currentLabel(), look);
        game.tap("amazon");
        EXPECT_TRUE(browser.opened.startsWith(opened)) << browser.opened.toStdString();
    }
}
