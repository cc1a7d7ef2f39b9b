#pragma once
#include <QStringView>
#include <vector>

// Some frames of a clip, such as "5-19 217-299".
class FrameRanges {
public:
    FrameRanges() = default; // all frames
    static FrameRanges read(QStringView text);

    bool all() const { return _ranges.empty(); }
    bool contains(int frame) const;

private:
    struct Range {
        int first, last;
    };
    std::vector<Range> _ranges;
};
