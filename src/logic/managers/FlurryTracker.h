#pragma once
#include "logic/managers/ITrackerManager.h"
#include "platform/bridges/NativeExtensions.h"
#include "util/Context.h"

// Analytics of phones. The service takes only short texts, so what is longer is left out, and errors are cut.
class FlurryTracker final : public ITrackerManager {
public:
    FlurryTracker();

    void init() override;
    void startSession() override;
    void stopSession() override;

    void logEvent(const QString &name, const QJsonObject &properties = {}) override;
    void startTimedEvent(const QString &name) override;
    void stopTimedEvent(const QString &name) override;
    void logError(const QString &id, const QString &message) override;

    void setUserId(const QString &id) override { call("setUserId", {id}); }
    void setUserInfo(int age, const QString &gender) override;

    // Where the service should not take the version from the app itself.
    void setAppVersion(const QString &version) { call("setAppVersion", {version}); }
    // Off: what is left waits until the next session.
    void setSendEventsOnPause(bool sends) { call("setSendEventsOnPause", {sends}); }
    // The service's own reports of crashes, which only iPhones have.
    void setCrashReportingEnabled(bool isEnabled);
    // Puts into the log what the native code tells of its work.
    bool isTracing = false;

private:
    void call(const QString &method, const QVariantList &arguments = {});

    const std::shared_ptr<ExtensionContext> _service = NativeExtensions::instance().open("com.orbwell.NativeFlurry");
    QString _key; // empty before the start, and without an account at the service
    bool _isRunning = false;
    Context _life;
};
