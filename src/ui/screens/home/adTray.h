#pragma once
#include "platform/display/Node.h"

// Of the advertisements along the lower edge of the home list, in units of the design.
double adBannerHeight();
// The ground on which they lie, in its place on the stage.
NodePtr adTray();
