/*
 * Connects class names with the C++ types that stand for them and offers the clip library built on
 * that table. The library takes its clips from the "clips" asset folder and is reached through the
 * current world. A new type needs its include and a row in the table.
 */
#include "clips/Clips.h"

#include "clips/AnswerButton.h"
#include "clips/BaseGenreButton.h"
#include "clips/Button.h"
#include "clips/CoinsPurchaseButton.h"
#include "clips/DefaultProfilePhoto.h"
#include "clips/FBListItem.h"
#include "clips/GameIntro.h"
#include "clips/GameOutro.h"
#include "clips/MasteryMeter.h"
#include "clips/MusicCompatibilityButton.h"
#include "clips/PlayQuizButton.h"
#include "clips/PowerUpCount.h"
#include "clips/PvpListElement.h"
#include "clips/ReportButton.h"
#include "clips/ShopTab.h"
#include "clips/ToggleButton.h"
#include "clips/WeeklyScoreCounterClip.h"
#include "clips/ZefTextField.h"
#include "platform/Assets.h"
#include "platform/World.h"

namespace {

// Gives each type a plain function with the same signature, so that all fit into one table. T must
// derive from Clip and be constructible without arguments.
template <class T> std::shared_ptr<Clip> newClip() {
    return std::make_shared<T>();
}

// clang-format off
const ClipLibrary::Classes CLASSES = {
    {"AnswerButton", newClip<AnswerButton>},
    {"BaseGenreButton", newClip<BaseGenreButton>},
    {"Button", newClip<Button>},
    {"CoinsPurchaseButton", newClip<CoinsPurchaseButton>},
    {"DefaultProfilePhoto", newClip<DefaultProfilePhoto>},
    {"FBListItem", newClip<FBListItem>},
    {"GameIntro", newClip<GameIntro>},
    {"GameOutro", newClip<GameOutro>},
    {"MasteryMeter", newClip<MasteryMeter>},
    {"MusicCompatibilityButton", newClip<MusicCompatibilityButton>},
    {"PlayQuizButton", newClip<PlayQuizButton>},
    {"PowerUpCount", newClip<PowerUpCount>},
    {"PvpListElement", newClip<PvpListElement>},
    {"ReportButton", newClip<ReportButton>},
    {"ShopTab", newClip<ShopTab>},
    {"ToggleButton", newClip<ToggleButton>},
    {"WeeklyScoreCounterClip", newClip<WeeklyScoreCounterClip>},
    {"ZefTextField", newClip<ZefTextField>},
};
// clang-format on

struct GameLibrary final : ClipLibrary {
    // Takes no arguments, so the world can be asked for this type without being told of the folder
    // or the table.
    GameLibrary()
        : ClipLibrary(assetPath("clips"), CLASSES) {}
};

} // namespace

const ClipLibrary::Classes &Clips::classes() {
    return CLASSES;
}

// Asks the current world at each call and holds no library in a static of its own.
ClipLibrary &Clips::library() {
    return World::current().get<GameLibrary>();
}
