/*
 * Covers an area in black with a scaled loading clip in its middle, whose text is filled in
 * separately and can be changed while it shows.
 */
#include "ui/widgets/ShuffleMatchLoading.h"

#include "clips/Clips.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/fill.h"
#include "util/UIUtils.h"

ShuffleMatchLoading::ShuffleMatchLoading(double width, double height) {
    addNew<Shape>()->draw(rectangle({0, 0, width, height}), Qt::black);
    const auto element = Clips::make("ShuffleLoadingElement");
    // The text is found by the path "element.textfield", so this name must match it.
    element->name = "element";
    element->x = width / 2;
    element->y = height / 2;
    element->scaleX = element->scaleY = UIUtils::scaleRatio();
    add(element);
}

void ShuffleMatchLoading::updateText(const QString &key) {
    fill(*this, {{"element.textfield", key}});
}
