/*
 * Builds its whole picture in the constructor, from back to front: a transparent sheet that
 * catches taps, the clip with its texts and prompt, and four empty frames for the answers. Nothing
 * in here reacts to a tap itself.
 */
#include "ui/screens/play/TutorialOverlay.h"

#include "clips/Clips.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"
#include "ui/lineUp.h"

TutorialOverlay::TutorialOverlay() {
    addNew<Shape>()->draw(rectangle({-1000, -1500, 2000, 3000}), Qt::transparent); // a tap anywhere counts
    const auto clip = Clips::make("TutorialStartClip");
    clip->y = -227;
    fill(*clip, {{"topTextfield", "TUTORIAL_START_CLIP_TOP_DESCRIPTION"},
                 {"centerTextfield", "TUTORIAL_START_CLIP_CENTER_DESCRIPTION"},
                 {"bottomTextfield", "TUTORIAL_START_CLIP_BOTTOM_DESCRIPTION"},
                 {"prompt.textfield", "TAP_ANYWHERE_BTN"}});
    for (const char *const text : {"topTextfield", "centerTextfield", "bottomTextfield"})
        verticalCenterTextfield(*clip->child<Text>(text));
    Node &prompt = *clip->child("prompt");
    lineUp({prompt.child("textfield"), prompt.child("arrow")}, 20, 0);
    add(clip);
    const auto frames = addNew<Shape>();
    // The frames stand 90 apart and are 70 high, so 20 stay free between them; from -302, a width
    // of 604 centres them on zero.
    for (const double top : {12, 102, 192, 282})
        frames->draw(rectangle({-302, top, 604, 70}, 12), Qt::NoBrush, QPen(QColor("#FFAF3D"), 3));
}
