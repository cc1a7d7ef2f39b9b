#pragma once
#include "platform/bridges/NativeBridge.h"

#include <functional>

// The system's own box with a question and two buttons.
class NativeAlertBridge : public NativeBridge<NativeAlertBridge> {
public:
    virtual bool isAvailable() const { return false; }
    virtual void alert(const QString &title, const QString &text, const QString &yes, std::function<void()> onYes,
                       const QString &no, std::function<void()> onNo) {}
};
