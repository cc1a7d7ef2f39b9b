#include "platform/text/TextFitting.h"

namespace {

const double MARGIN = 2, STEP = 2;

} // namespace

void reduceFontSizeIfWidthTooBig(Text &field, int maxIteration) {
    TextFormat format = field.defaultFormat();
    for (int i = 0; i < maxIteration && field.textWidth() + MARGIN > field.width(); ++i) {
        format.size = std::floor(format.size) - STEP;
        field.setFormat(format);
    }
}

void reduceFontSizeIfHeightTooBig(Text &field, int maxIteration) {
    TextFormat format = field.defaultFormat();
    for (int i = 0; i < maxIteration && field.textHeight() + MARGIN > field.height(); ++i) {
        format.size = std::floor(format.size) - STEP;
        if (format.leading > 0)
            format.leading = std::floor(format.leading) - 1;
        field.setFormat(format);
    }
}
