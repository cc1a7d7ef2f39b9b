#include "clips/Clips.h"

#include "clips/Button.h"
#include "clips/FBListItem.h"
#include "clips/MasteryMeter.h"
#include "clips/MusicCompatibilityButton.h"
#include "clips/PowerUpCount.h"
#include "clips/ReportButton.h"
#include "clips/ToggleButton.h"
#include "clips/ZefTextField.h"
#include "platform/Assets.h"
#include "platform/World.h"

namespace {

template <class T> std::shared_ptr<Clip> newClip() {
    return std::make_shared<T>();
}

// The classes that drawings name in their c:class.
const ClipLibrary::Classes CLASSES = {
    {"Button", newClip<Button>},
    {"FBListItem", newClip<FBListItem>},
    {"MasteryMeter", newClip<MasteryMeter>},
    {"MusicCompatibilityButton", newClip<MusicCompatibilityButton>},
    {"PowerUpCount", newClip<PowerUpCount>},
    {"ReportButton", newClip<ReportButton>},
    {"ToggleButton", newClip<ToggleButton>},
    {"ZefTextField", newClip<ZefTextField>},
};

struct GameLibrary final : ClipLibrary {
    GameLibrary()
        : ClipLibrary(assetPath("clips"), CLASSES) {}
};

} // namespace

ClipLibrary &Clips::library() {
    return World::current().get<GameLibrary>();
}
