/*
 * Joins the built-in pages with the periods from the game server into a schedule, and picks from
 * it one page per turn. The server's entries must come first: until then no turn is counted and no
 * page chosen. Each choice is written both to the schedule, which decides what is due, and to the
 * history on the device, from which the next schedule is built.
 */
#include "logic/interstitials/InterstitialManager.h"

#include "logic/GameConstants.h"
#include "logic/interstitials/InterstitialsDefinition.h"
#include "logic/Logger.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"

namespace {

// Returns a copy, so the result stays valid when the schedule is rebuilt.
template <class Range, class Test> std::optional<Interstitial> firstOf(const Range &schedule, Test test) {
    const auto found = std::ranges::find_if(schedule, test);
    return found == schedule.end() ? std::nullopt : std::optional(*found);
}

} // namespace

InterstitialManager &InterstitialManager::instance() {
    return World::current().get<InterstitialManager>();
}

InterstitialManager::InterstitialManager()
    : InterstitialManager(InterstitialsDefinition::getInterstitials()) {}

InterstitialManager::InterstitialManager(std::vector<Interstitial> definitions)
    : _definitions(std::move(definitions))
    , _history(StorageManager::instance().loadObject(FILE_URI).toJsonObject()) {
    // A history without `count` is replaced as a whole, not merely completed.
    if (!_history.contains("count"))
        _history = {{"count", 0}};
}

// Rebuilds the schedule from nothing. Entries whose id has no definition are skipped, and so are
// definitions without an entry.
void InterstitialManager::updateInterstitialsFromBackend(const std::vector<JsonReader> &entries, bool isVipOrPremium) {
    backEndInterstitials = entries;
    _schedule.clear();
    for (const JsonReader &entry : entries)
        if (const auto definition =
                firstOf(_definitions, [&](const auto &each) { return each.id == entry.text("id"); }))
            schedule(*definition, entry, isVipOrPremium);
    save();
    // Stable, so pages of equal priority keep the order in which the server listed them.
    std::ranges::stable_sort(_schedule, std::greater(), &Interstitial::priority);

    // A page with period n wants one turn in n. Periods 2 and 3 ask for 1/2 + 1/3 = 0.83 of the
    // turns; a third page with period 4 makes it 1.08, more than there are, and pages of low
    // priority get crowded out.
    double sum = 0;
    for (const Interstitial &each : _schedule)
        sum += 1.0 / each.period;
    if (sum > 1)
        Logger::warn("Interstitials periods problem", QString("sum of 1/period > 1: %1").arg(sum));
    else
        Logger::info(QString("Interstitials sum of 1/period: %1").arg(sum));
}

void InterstitialManager::schedule(Interstitial definition, const JsonReader &entry, bool isVipOrPremium) {
    definition.period = entry.int32(isVipOrPremium ? "periodVip" : "period");
    if (definition.period < 0)
        return;
    definition.priority = entry.int32("priority");
    definition.params = entry.object("params");
    // A page that has never come waits for a part of its period, unless the server says otherwise.
    if (!JsonReader(_history).object(definition.id).has("lastDisplay")) {
        // With period 10 the offset is 10 / 3 = 3. It is noted as if the page had come at turn 3,
        // so the page is first due at turn 13. As it is now in the history, a later update doesn't
        // set it again.
        int offset = definition.period / 3;
        entry.update(offset, isVipOrPremium ? "offsetVip" : "offset");
        note(definition.id, "lastDisplay", offset);
    }
    definition.lastDisplay = JsonReader(_history).object(definition.id).int32("lastDisplay");
    _schedule.push_back(std::move(definition));
}

std::optional<Interstitial> InterstitialManager::getInterstitialToDisplay() {
    if (!backEndInterstitials)
        return std::nullopt;
    // Raised before the search, so that `isDue` and `show` both work with the new turn. It is
    // saved below even when no page comes.
    _history["count"] = turn() + 1;
    const auto chosen = std::ranges::find_if(_schedule, [this](const Interstitial &each) {
        // The condition is asked only of pages that are due. The first that passes wins, as the
        // schedule is sorted by priority.
        return each.isDue(turn()) && each.condition(_history, each.id);
    });
    const auto shown = chosen == _schedule.end() ? std::nullopt : std::optional(show(*chosen));
    save();
    return shown;
}

// Skips `isDue` but not the condition, and counts no turn. The showing is still noted, so the
// advertisement's period starts anew from here.
std::optional<Interstitial> InterstitialManager::getForcedAdInterstitial() {
    const auto ad = std::ranges::find(_schedule, Interstitial::AD, &Interstitial::id);
    if (ad == _schedule.end() || !ad->condition(_history, ad->id))
        return std::nullopt;
    const Interstitial shown = show(*ad);
    save();
    return shown;
}

// Takes a reference into `_schedule`, because `isDue` reads `lastDisplay` there. The caller has to
// save.
Interstitial InterstitialManager::show(Interstitial &chosen) {
    chosen.lastDisplay = turn();
    note(chosen.id, "lastDisplay", chosen.lastDisplay);
    return chosen;
}

bool InterstitialManager::isPossibleForNextInterstitial(const QString &id) const {
    // Looks one turn ahead, as `getInterstitialToDisplay` raises the count before it tests.
    // Conditions and priorities aren't considered, so the page may still not come.
    return firstOf(_schedule, [&](const Interstitial &each) { return each.id == id && each.isDue(turn() + 1); })
        .has_value();
}

std::optional<Interstitial> InterstitialManager::isTipPossibleForNextIntersitital() const {
    return firstOf(_schedule, [&](const Interstitial &each) { return each.isTip() && each.isDue(turn() + 1); });
}

void InterstitialManager::onDisplayed(const QString &id) {
    // The clock's milliseconds become seconds here, the unit in which the conditions read it.
    note(id, "lastTimestamp", double(World::current().clock.wallTime()) / 1000);
    save();
}

void InterstitialManager::onFollowUs(const QString &twitterLogin) {
    if (twitterLogin == GameConstants::TWITTER_ACCOUNT)
        remember("didFollowUs", true);
}

void InterstitialManager::note(const QString &id, const QString &key, const QJsonValue &value) {
    // `value` gives a copy, so the changed entry has to be put back. Its other keys are kept.
    // Nothing is saved here.
    QJsonObject entry = _history.value(id).toObject();
    entry[key] = value;
    _history[id] = entry;
}

void InterstitialManager::remember(const QString &key, const QJsonValue &value) {
    // Spares the write to the device when nothing has changed.
    if (_history.value(key) == value)
        return;
    _history[key] = value;
    save();
}

void InterstitialManager::save() const {
    StorageManager::instance().storeObject(FILE_URI, _history);
}
