/*
 * Holds the stage and its size for the current World and works out scales from them. The functions
 * for amounts, times and frames use none of that state.
 */
#include "util/UIUtils.h"

#include "platform/World.h"

#include <QStringList>

namespace {

// With this size both ratios are 1.
struct StageMetrics {
    NodePtr stage = std::make_shared<Node>();
    QSize size{UIUtils::DEFAULT_WIDTH, UIUtils::DEFAULT_HEIGHT};
};

StageMetrics &metrics() {
    return World::current().get<StageMetrics>();
}

} // namespace

void UIUtils::setStage(const NodePtr &stage, QSize size) {
    metrics() = {stage, size};
}

const NodePtr &UIUtils::stage() {
    return metrics().stage;
}
int UIUtils::stageWidth() {
    return metrics().size.width();
}
int UIUtils::stageHeight() {
    return metrics().size.height();
}

// The tighter side decides: 1536 by 2048 gives 2.4 across and 2.13 down, so 2.13.
double UIUtils::scaleRatio() {
    return std::min(widthRatio(), stageHeight() / double(DEFAULT_HEIGHT));
}
double UIUtils::widthRatio() {
    return stageWidth() / double(DEFAULT_WIDTH);
}

bool UIUtils::useHighResAssets() {
    return stageWidth() > DEFAULT_WIDTH;
}

QString UIUtils::formatAmount(int amount) {
    QString text = QString::number(amount);
    // The minus sign must not count as a digit: "-123" stops at i = 1 and gets no comma, while
    // "-1234" becomes "-1,234".
    for (qsizetype i = text.size() - 3; i > (amount < 0 ? 1 : 0); i -= 3)
        text.insert(i, ',');
    return text;
}

QString UIUtils::formatTime(int seconds) {
    const int hours = seconds / 3600, minutes = seconds / 60 % 60;
    return hours > 0 ? QString("%1h %2m").arg(hours).arg(minutes) : QString("%1m %2s").arg(minutes).arg(seconds % 60);
}

// A level outside 0 to 4 gives an empty text.
QString UIUtils::intToRoman(int level) {
    return QStringList{"I", "II", "III", "IV", "V"}.value(level);
}

// The last frame is kept for the full value: of 100 frames, 99.5 out of 100 gives 98 + 1 = 99.
// Without a positive maximum it is frame 1.
int UIUtils::getTargetFrame(double currentValue, double maxValue, int maxFrame) {
    return maxValue > 0 ? int((maxFrame - 1) * std::clamp(currentValue, 0., maxValue) / maxValue) + 1 : 1;
}
