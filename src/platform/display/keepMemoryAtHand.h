#pragma once

// To be called before the first picture is made, and as often as one likes. Otherwise each larger picture gets its
// memory anew from the system, page by page, which takes longer than to paint it.
void keepMemoryAtHand();
