#pragma once
#include <QStringView>
#include <vector>

// How far something is from its drawn place and look.
struct Offset {
    double dx = 0, dy = 0;
    double scale = 1;
    double turn = 0; // degrees
    double alpha = 1;

    bool operator==(const Offset &) const = default;
};

// An animation over the frames of a clip, such as "1 dy=-760; 10; 19 alpha=0.2", linear between its keys.
class FrameKeys {
public:
    static FrameKeys read(QStringView text);

    bool isEmpty() const { return _keys.empty(); }
    Offset at(int frame) const;

private:
    struct Key {
        int frame;
        Offset offset;
    };
    std::vector<Key> _keys;
};
