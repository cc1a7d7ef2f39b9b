#pragma once
#include "platform/bridges/NativeBridge.h"

#include <QVariant>

// A channel to native code: methods are called by their names, and it reports by a code and a text.
class ExtensionContext {
public:
    virtual ~ExtensionContext() = default;
    virtual QVariant call(const QString &method, const QVariantList &arguments = {}) = 0;
    Signal<const QString &, const QString &> status;
};

class NativeExtensions : public NativeBridge<NativeExtensions> {
public:
    // None when the device lacks the extension of this id.
    virtual std::shared_ptr<ExtensionContext> open(const QString &id) { return nullptr; }
};
