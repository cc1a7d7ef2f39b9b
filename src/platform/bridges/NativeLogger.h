#pragma once
#include "platform/bridges/NativeExtensions.h"

// Writes lines into the log of the device: a tag, and whatever values belong to it.
class INativeLogger {
public:
    // As Android counts them.
    enum Level { VERBOSE = 2, DEBUG, INFO, WARN, ERROR };

    virtual ~INativeLogger() = default;
    void verbose(const QString &tag, const QVariantList &values = {}) { log(VERBOSE, tag, values); }
    void debug(const QString &tag, const QVariantList &values = {}) { log(DEBUG, tag, values); }
    void info(const QString &tag, const QVariantList &values = {}) { log(INFO, tag, values); }
    void warn(const QString &tag, const QVariantList &values = {}) { log(WARN, tag, values); }
    void error(const QString &tag, const QVariantList &values = {}) { log(ERROR, tag, values); }

protected:
    virtual void write(Level level, const QString &tag, const QString &text) = 0;

private:
    void log(Level level, const QString &tag, const QVariantList &values);
};

// Through the native code of a phone.
class NativeLogger final : public INativeLogger {
public:
    explicit NativeLogger(std::shared_ptr<ExtensionContext> device)
        : _device(std::move(device)) {}

protected:
    void write(Level level, const QString &tag, const QString &text) override {
        _device->call("traceLog", {int(level), tag, text});
    }

private:
    const std::shared_ptr<ExtensionContext> _device;
};

// Elsewhere: into the debug output.
class DefaultLogger final : public INativeLogger {
protected:
    void write(Level level, const QString &tag, const QString &text) override;
};
