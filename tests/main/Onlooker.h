#pragma once
#include "platform/display/Node.h"

#include <functional>
#include <map>
#include <QStringList>

// Looks at the display ten times a second, also between a request and its answer, and tells of what no player should
// see: a pop-up that comes by itself over a question, a notice or the row of a list that is there twice, and a number
// that falls back to what it was though nothing says why.
//
//     World::current().add<Onlooker>([](const QString &fault) { ADD_FAILURE() << fault.toStdString(); });
class Onlooker {
public:
    using Tell = std::function<void(const QString &fault)>;

    explicit Onlooker(Tell tell);
    ~Onlooker();
    Onlooker(const Onlooker &) = delete;

private:
    struct Number {
        int now = 0, before = 0;
        double since = 0; // by the clock
    };

    void look();
    void lookAtPopUp();
    void lookAtRows(const Node &node);
    void lookAtNumber(const QString &name, int value);
    void complain(const QString &fault);

    const Tell _tell;
    std::vector<SlotPtr> _slots;
    bool _isTouched = false; // since the last look
    std::weak_ptr<Node> _popUp;
    QStringList _words;     // of the last one that came
    double _closed = 0;     // when it was last seen
    bool _hasAsked = false; // for something since then
    std::map<QString, Number> _numbers;
    QStringList _told;
};
