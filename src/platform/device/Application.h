#pragma once
#include <QApplication>

// Goes on after an error that nobody has caught, once `ApplicationEvents` has reported it.
class Application final : public QApplication {
public:
    using QApplication::QApplication;
    bool notify(QObject *receiver, QEvent *event) override;
};
