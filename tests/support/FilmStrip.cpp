/*
 * Steps the game frame by frame, keeps scaled copies of some frames, and lays them out row by row
 * on one black sheet.
 */
#include "support/FilmStrip.h"

#include "support/keepPicture.h"

#include <QPainter>

void FilmStrip::run(int frames, int each) {
    for (int i = 1; i <= frames; ++i) {
        _game.tick();
        _game.stage.draw();
        const QImage &frame = _game.stage.frame();
        if (i % each == 0)
            _pictures.push_back(frame.scaled(frame.size() * _scale, Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
    }
}

void FilmStrip::save(const QString &name) {
    const auto pictures = std::exchange(_pictures, {});
    if (pictures.empty())
        return;
    // The first picture sets the cell for all, with four pixels left over as a gap.
    const QSize cell = pictures.front().size() + QSize(4, 4);
    // Rounded up: 23 pictures in 10 columns need (23 + 9) / 10 = 3 rows.
    const int rows = (int(pictures.size()) + _columns - 1) / _columns;
    QImage sheet(cell.width() * _columns, cell.height() * rows, QImage::Format_RGB32);
    sheet.fill(Qt::black);
    QPainter painter(&sheet);
    for (int i = 0; i < int(pictures.size()); ++i)
        painter.drawImage(i % _columns * cell.width(), i / _columns * cell.height(), pictures[size_t(i)]);
    painter.end();
    keepPicture(sheet, name);
}
