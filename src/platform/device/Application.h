#pragma once
#include <QApplication>

// Goes on after an error that nobody has caught, once `ApplicationEvents` has reported it.
class Application final : public QApplication {
public:
    Application(int &count, char **arguments);
    bool notify(QObject *receiver, QEvent *event) override;
};
