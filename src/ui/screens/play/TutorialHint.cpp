/*
 * Shows a hint for beginners and makes the answers pulse until hide() takes both away. show()
 * begins with hide(), so there is at most one hint at a time.
 */
#include "ui/screens/play/TutorialHint.h"

#include "clips/Clips.h"
#include "platform/text/Text.h"
#include "ui/descendant.h"
#include "ui/fill.h"
#include "ui/screens/play/QuestionLook.h"

void TutorialHint::show(const QuestionLook &look, Node &answers) {
    constexpr int SLIDING_GLOW_HALF_FRAMES = 20;
    hide();
    _clip = Clips::make("TutorialEndClip");
    _clip->x = 310;
    _clip->y = -200;
    fill(*_clip,
         {{"textClip.topTextfield", "TUTORIAL_FROM_CLIP_DESCRIPTION"}, {"textClip.bottomTextfield", look.hintKey}});
    descendant<Text>(*_clip, "textClip.bottomTextfield")->setColor(look.hintColor);
    _playZone.add(_clip);

    _answers = answers.shared_from_this();
    _glowing.frame([this, color = look.glowColor, frame = 0]() mutable {
        frame = (frame + 1) % (2 * SLIDING_GLOW_HALF_FRAMES);
        // Rises from 0 to 20 and falls again. Halved as a whole number, it changes the glow only
        // every second frame: 7 and 33 both give 3 / 10 = 0.3.
        const int fromDark = std::min(frame, 2 * SLIDING_GLOW_HALF_FRAMES - frame);
        _answers->glow = Glow{color, 16, double(fromDark / 2) / (SLIDING_GLOW_HALF_FRAMES / 2)};
    });
}

void TutorialHint::hide() {
    // Stopped first, since the callback uses _answers, which becomes null below.
    _glowing.renew();
    if (_answers)
        std::exchange(_answers, nullptr)->glow.reset();
    if (_clip)
        std::exchange(_clip, nullptr)->removeFromParent();
}
