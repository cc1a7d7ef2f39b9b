/*
 * Builds a dimmed rectangle with a turning wheel in the middle of its height and a translated
 * loading text below it.
 */
#include "ui/widgets/LoadingOverlay.h"

#include "clips/Clips.h"
#include "logic/texts/TranslationManager.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/UIColor.h"
#include "ui/widgets/textField.h"
#include "util/UIUtils.h"

LoadingOverlay::LoadingOverlay(double width, double height, double textScale) {
    constexpr double TEXT_SIZE = 40, WHEEL_RADIUS = 60;
    addNew<Shape>()->draw(rectangle({0, 0, width, height}), UIColor::OVERLAY);

    const auto wheel = Clips::make("RotatingLoadingWheelCentered");
    // The wheel and the text are centred on the stage, not on the given width; only the height
    // comes from the caller.
    wheel->x = UIUtils::stageWidth() / 2.;
    wheel->y = height / 2;
    wheel->scaleX = wheel->scaleY = UIUtils::scaleRatio();
    add(wheel);

    const double size = TEXT_SIZE * textScale;
    const TextFormat format{.font = "Futura Medium", .size = size, .color = Qt::white, .alignment = Qt::AlignHCenter};
    // Starts below the middle by the wheel's radius, scaled like the wheel: 120 at a ratio of 2.
    const QRectF place(0, height / 2 + WHEEL_RADIUS * UIUtils::scaleRatio(), UIUtils::stageWidth(), size * 2);
    add(textField(format, place, TranslationManager::getText("LOADING_DATA")));
}
