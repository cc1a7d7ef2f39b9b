#pragma once
#include "platform/bridges/NetworkInfoBridge.h"

// A connection that a test can cut, and restore.
struct CutNetwork final : NetworkInfoBridge {
    bool connected = true;
    bool isConnected() const override { return connected; }
};
