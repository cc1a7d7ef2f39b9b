/*
 * Shows a long list with few clips. show() adds up the heights of the entries into _tops;
 * follow(), run at the end of each frame while the list is on the stage, finds the entries in
 * sight, hides the rows that have left it and fills them anew for entries with the same drawing. A
 * fill may call show() in the midst of this, so the loops hold on to the _entries they began with
 * and fill no more once these are replaced.
 */
#include "ui/scroll/RowList.h"

#include "clips/Clips.h"
#include "ui/descendant.h"
#include "ui/onTap.h"
#include "util/UIUtils.h"

void RowList::show(Entries entries) {
    _entries = std::make_shared<Entries>(std::move(entries));
    const auto canvas = [this](int entry) { return Clips::library().data(_entries->drawing(entry))->box; };
    // One more than there are entries: heights of 40, 60 and 50 give 0, 40, 100, 150.
    _tops = {0};
    for (int i = 0; i < _entries->count; ++i)
        _tops.push_back(_tops.back() + (_entries->height ? (*_entries->height)(i) : canvas(i).height()));
    _width = _entries->count > 0 ? canvas(0).width() : 0;
    // New rows, so that a finger that rests on one taps no other entry than it saw.
    _rows.clear();
    _spare.clear();
    removeChildren();
    follow();
}

void RowList::refresh() {
    const auto entries = _entries;
    // Goes over a copy, since a fill that calls show() clears _rows.
    for (const Rows rows = _rows; const auto &[entry, row] : rows)
        if (entries == _entries)
            entries->fill(*row, entry);
}

QRectF RowList::box() const {
    return {0, 0, _width, _tops.back()};
}

void RowList::arrived() {
    // After everything that may move the list, and before it is drawn.
    _context.add(World::current().frames.ended, [this] { follow(); });
    follow();
}

std::pair<int, int> RowList::entriesInSight() const {
    const QRectF stage(0, 0, UIUtils::stageWidth(), UIUtils::stageHeight());
    const QRectF sight = toStage().inverted().mapRect(stage);
    // With tops 0, 40, 100 and an end of 150, a sight from 50 to 110 gives 2 - 1 = 1 and 3, so
    // entries 1 and 2 are shown; the second number is the first entry left out. An empty list
    // gives 0 and 0.
    const auto from = std::upper_bound(_tops.begin(), _tops.end() - 1, sight.top());
    const auto to = std::lower_bound(_tops.begin(), _tops.end() - 1, sight.bottom());
    return {std::max(int(from - _tops.begin()) - 1, 0), int(to - _tops.begin())};
}

void RowList::follow() {
    if (!_entries || !isOnStage())
        return;
    const auto entries = _entries;
    const auto [from, to] = entriesInSight();
    // Rows are given up before new ones are sought, so one that leaves here can serve again in the
    // same pass.
    for (auto row = _rows.begin(); row != _rows.end();)
        if (row->first < from || row->first >= to) {
            row->second->visible = false;
            _spare.push_back(row->second);
            row = _rows.erase(row);
        } else {
            ++row;
        }
    for (int entry = from; entry < to; ++entry) {
        if (_rows.contains(entry))
            continue;
        const QByteArray drawing = entries->drawing(entry);
        const auto spare =
            std::find_if(_spare.begin(), _spare.end(), [&](const auto &row) { return row->drawing() == drawing; });
        const auto row = spare == _spare.end() ? newRow(drawing) : *spare;
        if (spare != _spare.end())
            _spare.erase(spare);
        _rows[entry] = row;
        row->y = topOf(entry);
        row->visible = true;
        entries->fill(*row, entry);
        if (entries != _entries)
            return;
    }
}

std::shared_ptr<Clip> RowList::newRow(const QByteArray &drawing) {
    const auto row = Clips::make(drawing);
    row->keptAsPicture = true;
    for (const auto &[part, callback] : _entries->taps) {
        // Looks the entry up at the time of the tap, as the row may show another by then; a spare
        // row has none and does nothing.
        const auto tap = [this, shown = row.get(), callback] {
            if (const auto entry = entryOf(*shown))
                callback(*entry);
        };
        if (_entries->haveTapsOwnSounds)
            descendant(*row, part)->on(Event::CLICK, tap);
        else
            onTap(*row, part, tap);
    }
    if (_entries->swipe)
        row->on(Event::SWIPE, [this, shown = row.get(), callback = _entries->swipe](const Event &swipe) {
            if (const auto entry = entryOf(*shown))
                callback(*shown, *entry, swipe.swipeOffset);
        });
    add(row);
    return row;
}

std::optional<int> RowList::entryOf(const Node &row) const {
    for (const auto &[entry, shown] : _rows)
        if (shown.get() == &row)
            return entry;
    return {};
}
