/*
 * Keeps one JSON object for each service in the StorageManager, with achievements, best score and
 * sign-in state under keys of their own. Each report reads the object, raises the value if the new
 * one is higher, and writes it back through store.
 */
#include "ReportedGames.h"

#include "platform/files/StorageManager.h"
#include "Sheets.h"

namespace {

const QString ACHIEVEMENTS = "achievements", BEST_SCORE = "bestScore", IS_SIGNED_IN = "isSignedIn";

} // namespace

QJsonObject ReportedGames::load() const {
    return StorageManager::instance().loadObject("phone " + _service).toJsonObject();
}

// Changes one key and keeps the others. An equal value isn't written again, but a missing key
// differs even from false and 0.
void ReportedGames::store(const QString &key, const QJsonValue &value) const {
    QJsonObject known = load();
    if (known.value(key) == value)
        return;
    known[key] = value;
    StorageManager::instance().storeObject("phone " + _service, known);
}

void ReportedGames::reportAchievement(const QString &id, double progress) {
    QJsonObject achievements = load().value(ACHIEVEMENTS).toObject();
    // An unknown achievement counts as 0. After 0.4, a report of 0.25 leaves 0.4.
    achievements[id] = std::max(achievements.value(id).toDouble(), progress);
    store(ACHIEVEMENTS, achievements);
}

void ReportedGames::reportScore(int score) {
    store(BEST_SCORE, std::max(load().value(BEST_SCORE).toInt(), score));
}

bool ReportedGames::isSignedIn() const {
    return load().value(IS_SIGNED_IN).toBool();
}

void ReportedGames::setSignedIn(bool isSignedIn) {
    store(IS_SIGNED_IN, isSignedIn);
}

void ReportedGames::show() const {
    const QJsonObject known = load(), achievements = known[ACHIEVEMENTS].toObject();
    QStringList lines{QString("Best score of the week: %1").arg(known[BEST_SCORE].toInt()), {}};
    // The percentage is cut and not rounded: 0.999 is listed as 99 %.
    for (auto each = achievements.begin(); each != achievements.end(); ++each)
        lines << QString("%1: %2 %").arg(each.key()).arg(int(100 * each.value().toDouble()));
    if (achievements.isEmpty())
        lines << "No achievements yet";
    Sheets::instance().ask({.service = _service, .text = lines.join('\n'), .choices = {"Close"}},
                           [](const SheetAnswer &) {});
}
