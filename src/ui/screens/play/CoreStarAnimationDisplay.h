#pragma once
#include "ui/screens/play/Sparkle.h"
#include "util/Context.h"

// The trail of sparkles that flying stars leave behind. The frames of a sparkle are drawn once, so a trail costs hardly
// more than its pixels.
class CoreStarAnimationDisplay {
public:
    // The sparkles go on top of what is in the area.
    explicit CoreStarAnimationDisplay(Node &area);

    // So many new ones, near this place.
    void scatter(QPointF place, int count);
    void clear();

private:
    void splitSparkle();
    void updateStars();

    struct SparkleFrame {
        QImage picture;
        double fallen; // so far
    };

    Node &_area;
    std::vector<SparkleFrame> _splittedSparkle;
    std::vector<Sparkle> _sparkles;
    Context _falling;
    bool _isFalling = false;
};
