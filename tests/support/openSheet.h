#pragma once
#include <QApplication>
#include <QDialog>

// In which a service of the played phone asks something; none when nothing is asked.
inline QDialog *openSheet() {
    for (QWidget *const window : QApplication::topLevelWidgets())
        if (auto *const sheet = qobject_cast<QDialog *>(window); sheet && sheet->isVisible())
            return sheet;
    return nullptr;
}
