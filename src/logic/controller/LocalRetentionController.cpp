/*
 * Sets four local notices, due from ten minutes to seven days ahead, and takes them back on
 * request. Two flags in one stored map carry the state from run to run: the first keeps the
 * notices from being set twice, the second keeps them from being cancelled twice, and nothing is
 * cancelled before it was set.
 */
#include "logic/controller/LocalRetentionController.h"

#include "logic/Game.h"
#include "logic/texts/TranslationManager.h"
#include "platform/files/StorageManager.h"

namespace {

constexpr auto FILE_URI = "lifetimeAppData.file", SET = "retentionSet", CANCELLED = "retentionCancelled";

const struct {
    int id, delay; // seconds
    const char *text;
} NOTICES[]{
    {1000, 600, "LOCAL_NOTIF_10_MIN"},
    {1001, 86400, "LOCAL_NOTIF_1_DAY"},
    {1002, 259200, "LOCAL_NOTIF_3_DAY"},
    {1003, 604800, "LOCAL_NOTIF_7_DAY"},
};

} // namespace

void LocalRetentionController::setupRetention() {
    QVariantMap done = StorageManager::instance().loadObject(FILE_URI).toMap();
    if (done.contains(SET))
        return;
    // The delays are in seconds, so the clock is brought to seconds too: at 1000000, the one-day
    // notice is due at 1086400.
    const qint64 now = World::current().clock.wallTime() / 1000;
    for (const auto &notice : NOTICES)
        _game.pushNotificationManager->sendLocalNotification(TranslationManager::getText(notice.text),
                                                             now + notice.delay,
                                                             IPushNotificationManager::Recurrence::None, notice.id);
    done[SET] = true;
    StorageManager::instance().storeObject(FILE_URI, done);
}

void LocalRetentionController::cancelRetention() {
    QVariantMap done = StorageManager::instance().loadObject(FILE_URI).toMap();
    if (!done.contains(SET) || done.contains(CANCELLED))
        return;
    for (const auto &notice : NOTICES)
        _game.pushNotificationManager->cancelLocalNotification(notice.id);
    // SET stays in the map, so a later setupRetention still does nothing.
    done[CANCELLED] = true;
    StorageManager::instance().storeObject(FILE_URI, done);
}
