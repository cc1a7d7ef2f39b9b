/*
 * Turns a flat list of achievement levels into one row per award, with a badge, its progress and
 * the level won before. The data comes from outside through `setAchievementsList`; until then an
 * overlay covers what is below the header. `showList` rebuilds the content from `_awards` and runs
 * again after each answer to a Google Play sign-in, as the offer to sign in and the button in the
 * header depend on it.
 */
#include "ui/screens/achievements/AchievementsScreen.h"

#include "clips/Clips.h"
#include "logic/controller/AchievementController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/managers/GameCenterManager.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/lineUp.h"
#include "ui/onTap.h"
#include "ui/widgets/LoadingOverlay.h"
#include "util/UIUtils.h"

namespace {

bool isUnderWay(const JsonReader &achievement) {
    return achievement.flag("started") && !achievement.flag("completed");
}

// An award has several levels, of which the player sees the next one, or the last when all are won.
std::vector<AchievementsScreen::Award> awardsOf(const std::vector<JsonReader> &achievements) {
    std::vector<AchievementsScreen::Award> awards;
    // Levels of one award share their name and must come in rising order. With levels 1 and 2
    // completed and 3 and 4 not, the entry goes from 1 to 2 (won: 1) to 3 (won: 2); level 4
    // changes nothing, as 3 isn't completed.
    for (const JsonReader &level : achievements) {
        const QString name = level.text("name");
        const auto award =
            std::ranges::find_if(awards, [&](const auto &each) { return each.level.text("name") == name; });
        if (award == awards.end())
            awards.push_back({level, {}});
        else if (award->level.flag("completed"))
            *award = {level, award->level};
    }
    return awards;
}

// "3/8", or the best value so far.
QString progressOf(const JsonReader &achievement) {
    const QString progress = achievement.text("progress");
    if (!isUnderWay(achievement))
        return {};
    return achievement.flag("maxType") ? progress + '/' + achievement.text("goal")
                                       : replaceFirst(TranslationManager::getText("BEST_LABEL"), "{value}", progress);
}

void showPicture(Node &holder, const QByteArray &achievement) {
    // The holder is emptied first, so an unknown achievement doesn't keep the picture of a former
    // one.
    holder.removeChildren();
    const auto picture = Clips::make("AwardPicture");
    if (!picture->hasLabel(achievement)) // one that this version of the game does not know
        return;
    picture->gotoAndStop(achievement);
    holder.add(picture);
}

// One that is counted shows how far it is in a ring that fills, all others their picture.
void showBadge(Clip &badge, const JsonReader &achievement) {
    constexpr int EMPTY = 1, FIRST_PERCENT = 2;
    auto &ring = *badge.child<Clip>("progress");
    badge.gotoAndStop(1);
    ring.gotoAndStop(EMPTY);
    write(ring, "percent", {});
    const QByteArray id = achievement.text("id").toUtf8();
    if (achievement.flag("completed")) {
        // Ranks count back from the end: rank 0 shows the last frame, rank 2 the third from the
        // end.
        badge.gotoAndStop(badge.totalFrames() - achievement.int32("rank"));
        showPicture(*badge.child("imageContainer"), id);
    } else if (isUnderWay(achievement) && achievement.flag("maxType")) {
        const double goal = achievement.real("goal");
        // 3 of 8 gives 37.5, cut to 37, and so frame 39 of the ring; 0 percent is frame 2 and 100
        // percent frame 102. A goal of 0 counts as 0 percent instead of being divided by, and
        // progress beyond the goal stays at 100.
        const int percent = goal > 0 ? std::clamp(int(100 * achievement.real("progress") / goal), 0, 100) : 0;
        ring.gotoAndStop(percent + FIRST_PERCENT);
        write(ring, "percent", QString::number(percent) + '%');
    } else {
        showPicture(*ring.child("picture"), id);
    }
}

} // namespace

AchievementsScreen::AchievementsScreen(bool isOwnProfile)
    : PageScreen("MoreHeader")
    , _isOwnProfile(isOwnProfile)
    , _loading(addNew<LoadingOverlay>(UIUtils::stageWidth(), UIUtils::stageHeight(), UIUtils::scaleRatio())) {
    setTitle("ACHIEVEMENTS_TITLE");
    add(_header); // it stays usable
}

void AchievementsScreen::refresh() {
    GooglePlayGamesBridge &games = GooglePlayGamesBridge::instance();
    // Whether the sign-in worked or not, the list is built again. `_context` ends as the screen
    // departs, so the handlers don't pile up when it returns.
    for (Signal<> *const answer : {&games.onSignInSuccess, &games.onSignInFail})
        _context.add(*answer, [this] {
            showList();
            Game::instance().achievementController->reportProgress();
        });
}

void AchievementsScreen::departed() {
    Game::instance().trackerManager->stopTimedEvent(AnalyticsConstants::OPEN_ACHIEVEMENTS_EVENT);
    PageScreen::departed();
}

void AchievementsScreen::setAchievementsList(const std::vector<JsonReader> &achievements) {
    _awards = awardsOf(achievements);
    _loading->removeFromParent();
    showList();
}

void AchievementsScreen::showList() {
    // The order below matters: `addInPanel` measures what is in the content and goes beneath it,
    // so the offer to sign in must be there before the list to stand above it.
    _content->removeChildren();
    if (_isOwnProfile)
        showGameService();
    _list->show({.count = int(_awards.size()), .drawing = "AchievementsSlot", .fill = [this](Clip &row, int entry) {
                     showAchievement(row, entry);
                 }});
    addInPanel(_list);
}

void AchievementsScreen::showGameService() {
    constexpr double INSET = 14, TOP = 10;
    GameCenterManager &service = GameCenterManager::instance();
    const bool isActive = service.isActivated();
    // The button sits in the header, which `showList` doesn't clear. So it is made once, and later
    // calls just show or hide it.
    if (_serviceButton)
        _serviceButton->visible = isActive;
    if (!isActive && service.isUsingGooglePlay())
        offerSignIn();
    if (!isActive || _serviceButton)
        return;
    _serviceButton = Clips::make(service.isUsingGooglePlay() ? "GooglePlayGameButton" : "GameCenterButton");
    _serviceButton->x = UIUtils::DEFAULT_WIDTH - INSET - _serviceButton->width();
    _serviceButton->y = TOP;
    _serviceButton->on(Event::CLICK, [&service] { service.showAchievements(); });
    _header->add(_serviceButton);
}

void AchievementsScreen::offerSignIn() {
    const auto panel = Clips::make("AchievementSignUpGooglePlay");
    panel->x = 25;
    panel->y = 10;
    _content->add(panel);
    fill(*panel, {{"textfield", "SIGNIN_GOOGLE_PLAY_ACHIEVEMENTS_SCREEN"}});
    onTap(*panel, "signUpButton", [] { GooglePlayGamesBridge::instance().signIn(); });
}

void AchievementsScreen::showAchievement(Clip &row, int entry) const {
    constexpr double WIDTH = 466, GAP = 16, MIDDLE = 51;
    const auto &[achievement, won] = _awards[size_t(entry)];
    const QString progress = progressOf(achievement);
    write(row, "progress", progress);
    // The progress must be written before it is measured. At 60 wide it takes 76 with the gap,
    // which leaves 390 of 466 for title and description; without progress they get the full width.
    const double taken = progress.isEmpty() ? 0 : row.child<Text>("progress")->textWidth() + GAP;
    for (const auto *text : {"title", "description"})
        row.child(text)->setWidth(WIDTH - taken);
    write(row, "title", AchievementController::titleOf(achievement));
    fill(row, {{"description", achievement.text("description"), "{value}", achievement.text("value")}});
    stackUp({row.child<Text>("title"), row.child<Text>("description")}, 0, MIDDLE);
    row.child("line")->visible = entry + 1 < int(_awards.size());
    showBadge(*row.child<Clip>("image"), achievement);
    auto &former = *row.child<Clip>("won");
    // `won` has no id while no level was won. When the level shown is completed itself, its own
    // badge says enough and the former one is hidden.
    former.visible = won.has("id") && !achievement.flag("completed");
    if (former.visible)
        showBadge(former, won);
}
