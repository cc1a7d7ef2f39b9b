#pragma once
#include "platform/display/Node.h"

// Puts the cover of a playlist into its frame on a page, once it has come. The frame may be drawn in any size.
void showCover(Node &frame, const QString &url);
