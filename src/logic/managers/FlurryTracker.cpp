/*
 * Forwards analytics calls to a native extension, and drops them where it could not be opened.
 * `init` picks the key, without which no session starts. `_isRunning` then lets only real changes
 * through, so repeated starts or stops reach the service once. Events do not look at the session,
 * only at the length of their texts.
 */
#include "logic/managers/FlurryTracker.h"

#include "logic/GameConfig.h"
#include "logic/GameConstants.h"
#include "logic/ofStore.h"
#include "platform/device/DeviceFacts.h"
#include "platform/Log.h"

namespace {

constexpr int LONGEST = 254;

// From 1 to 254 UTF-16 units: a text of 254 passes, one of 255 does not.
bool fits(const QString &text) {
    return !text.isEmpty() && text.size() <= LONGEST;
}

// The Google key also serves where there is no store.
QString keyOfThisEdition() {
    using namespace GameConfig;
    const bool isPremium = GameConstants::instance().isPremium;
    const QString google = isPremium ? FLURRY_PREMIUM_ANDROID_API_KEY : FLURRY_ANDROID_API_KEY;
    return ofStore({.apple = isPremium ? FLURRY_PREMIUM_IOS_API_KEY : FLURRY_IOS_API_KEY,
                    .google = google,
                    .amazon = isPremium ? FLURRY_PREMIUM_AMAZON_API_KEY : FLURRY_AMAZON_API_KEY,
                    .none = google});
}

} // namespace

FlurryTracker::FlurryTracker() {
    if (_service)
        _life.add(_service->status, [this](const QString &code, const QString &text) {
            if (isTracing && code == "LOGGING")
                Log("Flurry").info(text);
        });
    else
        Log("Flurry").info("The service is not there");
}

void FlurryTracker::init() {
    _key = keyOfThisEdition();
    startSession();
}

void FlurryTracker::startSession() {
    // The key is tested first, so a call before `init` leaves the flag unset and cannot block the
    // real start.
    if (!_key.isEmpty() && !std::exchange(_isRunning, true))
        call("startSession", {_key});
}

void FlurryTracker::stopSession() {
    if (std::exchange(_isRunning, false))
        call("stopSession");
}

void FlurryTracker::logEvent(const QString &name, const QJsonObject &properties) {
    constexpr int MOST = 11;
    if (!fits(name))
        return;
    QStringList keys, values;
    int examined = 0;
    // Counts the properties looked at, not those sent: of 13, the first 11 in key order are
    // examined, and if one of them is too long, 10 go out.
    for (auto property = properties.begin(); property != properties.end() && examined < MOST; ++property, ++examined) {
        // Nested objects, arrays and null turn into an empty text here, so `fits` leaves them out.
        const QString value = property.value().toVariant().toString();
        if (fits(property.key()) && fits(value)) {
            // Both lists grow together, as a value belongs to the key at the same position.
            keys << property.key();
            values << value;
        }
    }
    call("logEvent", {name, keys, values});
}

void FlurryTracker::startTimedEvent(const QString &name) {
    if (fits(name))
        call("startTimedEvent", {name});
}

void FlurryTracker::stopTimedEvent(const QString &name) {
    if (fits(name))
        call("stopTimedEvent", {name});
}

void FlurryTracker::logError(const QString &id, const QString &message) {
    constexpr int CUT = 255;
    // An empty message is still sent, but an error without an id is not.
    if (!id.isEmpty())
        call("logError", {id.left(CUT), message.left(CUT)});
}

void FlurryTracker::setUserInfo(int age, const QString &gender) {
    // Without a positive age the gender is not sent either.
    if (age > 0)
        call("setUserInfo", {age, gender == "female" ? "f" : "m"});
}

void FlurryTracker::setCrashReportingEnabled(bool isEnabled) {
    if (DeviceFacts::instance().isiOS())
        call("setCrashReportingEnabled", {isEnabled});
}

void FlurryTracker::call(const QString &method, const QVariantList &arguments) {
    if (_service)
        _service->call(method, arguments);
}
