#pragma once
#include "logic/interstitials/Interstitial.h"
#include "ui/screens/Screen.h"

// The page for a definition, by its id. Those of the table in the other file have a class of their own; all others
// are rows of `PosterInterstitial`.
std::shared_ptr<Screen> makeInterstitial(const Interstitial &interstitial);
