#pragma once
#include <QColor>
#include <QImage>
#include <QString>
#include <vector>

// Many pictures in one, each over its caption.
class ContactSheet {
public:
    void add(const QImage &picture, const QString &caption) { _entries.push_back({picture, caption}); }
    // The ground is that of the pictures; the sheet is a little darker.
    QImage picture(QColor ground) const;

private:
    struct Entry {
        QImage picture;
        QString caption;
    };
    std::vector<Entry> _entries;
};
