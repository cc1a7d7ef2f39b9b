/*
 * Builds a page for one film from top to bottom: its header, a panel with a row for each theater,
 * and the service's button. The constructor runs these steps in order, because the last one is
 * placed by what the content already holds. The rows take their texts and their links from
 * _showtimes by index, and a tap on the button of a row opens the theater's link outside the game.
 */
#include "ui/screens/showtimes/FandangoListScreen.h"

#include "clips/Clips.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/openOutside.h"
#include "logic/records/Movie.h"
#include "ui/fill.h"
#include "ui/pictures/showArtwork.h"
#include "ui/scroll/RowList.h"
#include "ui/writeName.h"
#include "util/UIUtils.h"

FandangoListScreen::FandangoListScreen(const std::shared_ptr<const Movie> &movie, const FandangoMovie &showtimes)
    : PageScreen("MoreHeader")
    , _showtimes(showtimes) {
    setTitle("IN_THEATER_TITLE");
    addFilm(*movie);
    addTheaters();

    const auto service = Clips::make("FandangoButton");
    service->x = (UIUtils::DEFAULT_WIDTH - service->width()) / 2;
    // Measured after film and theaters have been added; placed any earlier, the button would lie
    // over them.
    service->y = _content->bounds().bottom() + GAP;
    _content->add(service);
}

void FandangoListScreen::refresh() {
    // Logged on each refresh, so one screen can count as several page views.
    Game::instance().trackerManager->logEvent(AnalyticsConstants::FANDANGO_PAGE_VIEW_EVENT);
}

void FandangoListScreen::addFilm(const Movie &movie) {
    constexpr QSizeF COVERED(62.6, 92);
    constexpr int LONGEST_TITLE = 24;
    const auto film = Clips::make("FandangoHeader");
    film->x = (UIUtils::DEFAULT_WIDTH - film->width()) / 2;
    film->y = GAP;
    write(*film, "titleTextfield", movie.getProposalFromType("Title", LONGEST_TITLE));
    writeCredit(*film, "actorTextfield", "ACTOR_LABEL", movie.actor);
    writeCredit(*film, "directorTextfield", "DIRECTOR_LABEL", movie.director);
    // The picture sits two levels down in the header, and COVERED is the size handed on for it.
    showArtwork(*film->child("albumCover")->child("movieCover"), movie, COVERED);
    _content->add(film);
}

void FandangoListScreen::addTheaters() {
    constexpr double ROW_HEIGHT = 124, TO_THE_EDGE = 12;
    const auto &theaters = _showtimes.getTheaters();
    const auto header = Clips::make("FandangoListHeader");
    fill(*header, {{"title", "THEATERS_NEAR_YOU_LABEL"}});
    const auto rows = std::make_shared<RowList>();
    // The list knows the theaters just by their index. Both callbacks look the theater up again
    // through this, so they rely on the screen, and _showtimes being const keeps count and index
    // in step.
    rows->show({.count = int(theaters.size()),
                .drawing = "FandangoItem",
                .fill =
                    [this](Clip &row, int entry) {
                        const FandangoTheater &theater = *_showtimes.getTheaters()[size_t(entry)];
                        writeName(row, "addrTxt1", theater.name);
                        writeName(row, "addrText2", theater.address);
                        fill(row, {{"purchaseButton.textfield", "BANDS_BUY_TICKETS_LABEL"}});
                    },
                .taps = {{"purchaseButton",
                          [this](int entry) {
                              // The link is made at the tap and for this theater alone, by its id.
                              // The event is logged after the link has been handed on.
                              const QString theater = _showtimes.getTheaters()[size_t(entry)]->id;
                              openOutside(_showtimes.getReferralLink(theater), "Fandango");
                              Game::instance().trackerManager->logEvent(
                                  AnalyticsConstants::FANDANGO_THEATER_CLICKED_EVENT);
                          }}},
                .height = ROW_HEIGHT});
    rows->x = TO_THE_EDGE;
    // The rows begin where the header ends, since both share the origin of the list.
    rows->y = header->height();
    const auto list = std::make_shared<Node>();
    list->add(header);
    list->add(rows);
    addInPanel(list);
}
