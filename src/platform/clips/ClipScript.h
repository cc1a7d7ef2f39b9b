#pragma once
#include <map>
#include <QByteArray>
#include <QColor>
#include <QStringView>
#include <vector>

// One thing that happens when a clip comes to a frame.
struct ClipAction {
    enum class Word {
        Send,   // an event on the clip
        Bubble, // one that also reaches the parents
        Show,
        Hide,
        Colour,
        Play,
        Halt,
        GoTo,
        Stand,
        Set, // the last two are left to the class of the clip
        Jump,
    };
    Word word;
    QByteArray name; // of the event, child, frame or whatever the word is about
    QColor color = {};

    bool isEvent() const { return word == Word::Send || word == Word::Bubble; }
};

// What happens on which frame, such as "9 send READY; 12,15 hide title, colour body #FFFFFF".
using ClipScript = std::map<int, std::vector<ClipAction>>;
ClipScript readClipScript(QStringView text);
