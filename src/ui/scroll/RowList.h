#pragma once
#include "platform/clips/Clip.h"
#include "util/Context.h"

#include <map>

// A list of any length. Only the rows in sight exist; a row that leaves the stage shows another entry next.
class RowList final : public Node {
public:
    // The same for all entries, or told for each.
    template <class T> class Each {
    public:
        Each(std::convertible_to<T> auto same)
            : _of([value = T(same)](int) { return value; }) {}
        template <class F>
        requires std::is_invocable_r_v<T, F, int> Each(F each)
            : _of(std::move(each)) {}
        T operator()(int entry) const { return _of(entry); }

    private:
        std::function<T(int)> _of;
    };

    struct Entries {
        int count;
        Each<QByteArray> drawing; // the clip that shows it
        std::function<void(Clip &row, int entry)> fill;
        // What a tap on a part of a row does. Without a name, the part is the whole row.
        std::vector<std::pair<QByteArray, std::function<void(int entry)>>> taps = {};
        bool haveTapsOwnSounds = false;          // in place of the click
        std::optional<Each<double>> height = {}; // that of the drawing when it is not given
        // What a finger does that strokes over a row: to the left (-1), to the right (+1), or up or down (0).
        std::function<void(Clip &row, int entry, int direction)> swipe = {};
    };

    void show(Entries entries);
    // Fills the rows in sight again, after something in their entries has changed.
    void refresh();

    // Where an entry begins; for the number of entries, where the list ends.
    double topOf(int entry) const { return _tops[size_t(entry)]; }

    QRectF box() const override;
    QRectF paintedBox(const QTransform &) const override { return {}; }

protected:
    void arrived() override;
    void departed() override { _context.renew(); }

private:
    using Rows = std::map<int, std::shared_ptr<Clip>>; // by their entries

    std::pair<int, int> entriesInSight() const;
    void follow();
    std::shared_ptr<Clip> newRow(const QByteArray &drawing);
    std::optional<int> entryOf(const Node &row) const;

    std::shared_ptr<const Entries> _entries;
    std::vector<double> _tops{0};
    double _width = 0;
    Rows _rows;
    std::vector<std::shared_ptr<Clip>> _spare;
    Context _context{this};
};
