/*
 * Makes a Text suit its box by smaller letters, by cutting it, or by moving the whole field. The
 * fitting loops measure again after each change and end at the first fit or after the last
 * permitted step, so a text can still be too big afterwards.
 */
#include "platform/text/TextFitting.h"

#include "platform/text/wholeCharacters.h"

namespace {

const double MARGIN = 2, STEP = 2;

} // namespace

void reduceFontSizeIfWidthTooBig(Text &field, int maxIteration) {
    TextFormat format = field.defaultFormat();
    for (int i = 0; i < maxIteration && field.textWidth() + MARGIN > field.width(); ++i) {
        // From a size of 17.5 the steps give 15, 13 and 11.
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

void cutTextAndAddSuspensionPointsIfWidthTooBig(Text &field, int maxIteration) {
    const auto ratio = [&] { return field.width() / (field.textWidth() + MARGIN); };
    const TextFormat format = field.format();
    for (int i = 0; i < maxIteration && ratio() < 1; ++i) {
        // From the second pass on, the points are part of the text already. With 20 letters at a
        // ratio of 0.5, 23 * 0.5 gives 11, and less 3 that leaves 8 letters before the points.
        const qsizetype length = field.text().size() + (i == 0 ? 3 : 0); // with the points
        const qsizetype shorter = std::max<qsizetype>(0, qsizetype(double(length) * ratio()) - 3);
        field.setText(wholeCharacters(field.text().left(shorter)) + "...");
        // setText has gone back to the default format.
        field.setFormat(format);
    }
}

void verticalCenterTextfield(Text &field) {
    field.y += std::round((field.height() - field.textHeight()) / 2);
}

void baseAlignTextfield(Text &field, double textfieldHeight) {
    field.y += textfieldHeight - field.height();
}
