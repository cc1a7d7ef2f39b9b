#pragma once
#include "support/Hands.h"

#include <functional>
#include <QByteArrayList>

// Plays on by itself, as somebody would who always wants the next quiz. It taps only what a finger can reach.
class AutoPlayer {
public:
    explicit AutoPlayer(Hands &hands, double patience = 1'200'000)
        : _hands(hands)
        , _patience(patience) {}

    // Goes on until this holds. Throws when nothing leads there within the player's patience.
    // The favourite is tapped whenever there is a choice.
    void playUntil(const std::function<bool()> &isReached, const QByteArray &favourite = {});
    // The same without touching anything.
    void waitUntil(const std::function<bool()> &isReached);
    // The uppermost one of this name, or with the text of this key, that a tap on its middle would reach, if any.
    Node *reach(const QByteArray &name) const;
    // The same as soon as there is one.
    Node &await(const QByteArray &name);
    void choose(const QByteArray &name) { tap(name, await(name)); }
    // Taps what leads on, if anything does; the favourite whenever there is a choice.
    void goOn(const QByteArray &favourite = {});
    static bool isQuestionOpen();
    // Taps a right answer to the open question, or a wrong one. False when none can be reached yet.
    bool answer(bool isRight);
    // How many of the five questions are answered right.
    int rightAnswers = 5;
    // By which the player signs up and comes back.
    QString email = "ann@x.org";

private:
    // Does this again and again until the other holds.
    void repeat(const std::function<void()> &step, const std::function<bool()> &isReached);
    void tap(const QByteArray &name, const Node &node);

    Hands &_hands;
    const double _patience; // milliseconds
    QByteArrayList _taps;
};
