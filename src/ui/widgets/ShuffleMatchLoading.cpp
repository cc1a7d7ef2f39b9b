#include "ui/widgets/ShuffleMatchLoading.h"

#include "clips/Clips.h"
#include "platform/display/Shape.h"
#include "ui/fill.h"
#include "util/UIUtils.h"

ShuffleMatchLoading::ShuffleMatchLoading(double width, double height) {
    QPainterPath area;
    area.addRect(0, 0, width, height);
    addNew<Shape>()->draw(area, Qt::black);
    const auto element = Clips::make("ShuffleLoadingElement");
    element->name = "element";
    element->x = width / 2;
    element->y = height / 2;
    element->scaleX = element->scaleY = UIUtils::scaleRatio();
    add(element);
}

void ShuffleMatchLoading::updateText(const QString &key) {
    fill(*this, {{"element.textfield", key}});
}
