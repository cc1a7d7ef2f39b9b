#pragma once
#include "gallery/View.h"
#include "platform/clips/ClipLibrary.h"
#include "platform/display/StageWidget.h"

#include <QFileSystemWatcher>

// Lets the artist play with one clip after the other. A drawing that is saved shows at once.
class Window final : public QWidget {
public:
    Window(QString folder, QString name, QString frame, View view);
    ~Window() override;

private:
    void addKeys();
    void open(const QString &frame);
    void reload();
    void change(int step);
    void zoom(double factor);
    void updateTitle();

    const QString _folder;
    QString _name;
    View _view;
    Stage _stage;
    std::shared_ptr<Clip> _clip;
    QFileSystemWatcher _watcher;
    SlotPtr _frames;
};
