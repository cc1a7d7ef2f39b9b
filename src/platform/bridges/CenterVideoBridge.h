#pragma once
#include "platform/bridges/NativeBridge.h"

// A film player in the middle of the display, for trailers.
class CenterVideoBridge : public NativeBridge<CenterVideoBridge> {
public:
    virtual void showPlayer() {}
    virtual void hidePlayer() {}
};
