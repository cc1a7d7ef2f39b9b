#pragma once
#include "platform/bridges/NativeBridge.h"

#include <functional>
#include <QImage>
#include <QPointer>
#include <QStringList>
#include <vector>

class QDialog;

// What a service of the phone shows over the game: exactly what it would do, and a button for each way to go on.
struct Sheet {
    QString service; // whose it is, such as "Facebook"
    QString text;
    QStringList choices; // "Cancel" comes by itself
    QImage picture = {};
    QString pictureUrl = {}; // of one that comes while the sheet shows already
    QStringList people = {}; // to tick, if the player may pick some
};

struct SheetAnswer {
    enum Ending { Chosen, Cancelled, Failed };
    Ending ending = Chosen;
    int choice = 0;
    std::vector<int> people = {}; // who is ticked, by their places in the sheet
};

// Asks in windows of the system. Each can also fail or never answer, as the service itself could. A test answers by an
// object of its own in this one's place.
class Sheets : public NativeBridge<Sheets> {
public:
    using Answer = std::function<void(const SheetAnswer &)>;

    Sheets();
    ~Sheets() override;
    virtual void ask(const Sheet &sheet, Answer answer);

private:
    std::vector<QPointer<QDialog>> _open; // those over the game end with its window
};
