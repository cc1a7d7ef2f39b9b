/*
 * Shows the challenges a player has received as a strip of pages and lets them be accepted. There
 * are two modes. Normally the pages have working buttons and a close button leads back to the
 * menu; with startWhenClosing the pages take no taps, and a tap on the screen goes through close()
 * to accept the first challenge. The constructor sets up what stays, while refresh() builds the
 * pages.
 */
#include "ui/screens/people/NewChallengeDetailsScreen.h"

#include "clips/Clips.h"
#include "logic/controller/ProfileController.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/records/OpponentDetails.h"
#include "logic/records/PvPStatus.h"
#include "ui/backKey.h"
#include "ui/fill.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/widgets/opponentPanel.h"
#include "ui/writeName.h"
#include "util/UIUtils.h"

namespace {

void accept(const QString &opponentId) {
    Game::instance().quizController->selectGenre({{"opponentId", opponentId}});
}

} // namespace

NewChallengeDetailsScreen::NewChallengeDetailsScreen(OpponentList opponents, ChallengeList challenges,
                                                     bool startWhenClosing)
    : _opponents(std::move(opponents))
    , _challenges(std::move(challenges))
    , _startWhenClosing(startWhenClosing) {
    constexpr double EDGE = 16;
    add(MobileUIUtils::createDefaultBackground("#BDDEE0"));
    const auto rays = Clips::make("ChallengeReceivedRays");
    rays->x = UIUtils::stageWidth() / 2.;
    rays->y = UIUtils::stageHeight() / 2.;
    const auto closeButton = Clips::make("CloseButtonBestMatch");
    closeButton->name = "closeButton";
    closeButton->x = closeButton->y = EDGE;
    for (const auto &clip : {rays, closeButton})
        clip->scaleX = clip->scaleY = UIUtils::scaleRatio();
    // The order of adding is the order of depth: rays at the back, then the pages, then the close
    // button, so that a page cannot cover it.
    add(rays);
    add(_strip);
    if (startWhenClosing) {
        // Taps on the pages have to reach the screen itself. The buttons inside them therefore do
        // not answer in this mode.
        setTappable(*_strip, false);
        on(Event::CLICK, [this] { close(); });
    } else {
        add(closeButton);
        onTap(*closeButton, "", [this] { close(); });
    }
}

void NewChallengeDetailsScreen::close() {
    // Accepting takes the first opponent, whichever page is in view, so in that mode the list must
    // not be empty.
    _startWhenClosing ? accept(_opponents->front()->id) : Game::instance().goBackToMenuWithoutRefresh();
}

void NewChallengeDetailsScreen::refresh() {
    // The back key goes through close() as well, so with startWhenClosing it accepts the challenge
    // instead of leaving.
    registerBackButtonForAndroid(_context, [this] { close(); });
    std::vector<std::shared_ptr<Clip>> pages;
    // Opponents and challenges are paired by their index, and the shorter list sets the number of
    // pages: 3 opponents with 2 challenges make 2 pages.
    for (size_t i = 0; i < std::min(_opponents->size(), _challenges->size()); ++i)
        pages.push_back(makePage(*(*_opponents)[i], *(*_challenges)[i]));
    if (pages.size() > 1) { // room for the dots
        constexpr double HIGHER = 10;
        // The pages are new at each refresh, so the shift does not add up.
        for (const auto &page : pages)
            page->child("acceptButton")->y -= HIGHER;
    }
    // Centres a page of the default height on the stage. If that height were 960, the ratio 1 and
    // the stage 1136, the strip would start at (1136 - 960) / 2 = 88.
    _strip->show(pages, (UIUtils::stageHeight() - UIUtils::DEFAULT_HEIGHT * UIUtils::scaleRatio()) / 2);
}

std::shared_ptr<Clip> NewChallengeDetailsScreen::makePage(const OpponentDetails &opponent,
                                                          const PvPStatus &challenge) const {
    const auto page = Clips::make("NewChallengeDetailsPanel");
    fill(*page, {{"title", "BEEN_CHALLENGED_ON"}, {"by", "BY"}, {"acceptButton.textfield", "ACCEPT_BTN"}});
    // A challenge may come without its quiz; the name is then left empty.
    writeName(*page, "playlistName", challenge.quiz ? challenge.quiz->genreName : QString());
    showOpponent(*page, opponent);
    showCompatibility(*page->child<Clip>("musicCompatibility"), opponent.musicCompatibility);
    showBestPlaylists(*page, *page, opponent);
    PlayerPicture::ofStranger(opponent.id, opponent.facebookId).showIn(*page->child<Clip>("oppPic"));
    // The handlers copy the id, since they run long after the reference to the opponent is gone
    // from this call.
    onTap(*page, {{"acceptButton", [id = opponent.id] { accept(id); }},
                  {"oppPic", [id = opponent.id] { Game::instance().profileController->showProfileFromId(id); }}});
    return page;
}
