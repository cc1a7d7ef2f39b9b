#pragma once
#include "main/Play.h"

// Plays on by itself, as somebody would who always wants the next quiz. It taps only what a finger can reach.
class AutoPlayer {
public:
    explicit AutoPlayer(Play &play)
        : _play(play) {}

    // Goes on until this holds. Throws when nothing leads there within the patience of a player.
    // The favourite is tapped whenever there is a choice.
    void playUntil(const std::function<bool()> &isReached, const QByteArray &favourite = {});
    static bool isQuestionOpen();
    // Taps a right answer to the open question, or a wrong one. False when none can be reached yet.
    bool answer(bool isRight);
    // How many of the five questions are answered right.
    int rightAnswers = 5;

private:
    // Taps what leads on, if anything does.
    void act(const QByteArray &favourite);
    // The uppermost one of this name, or with the text of this key, that a tap on its middle would reach.
    Node *reach(const QByteArray &name) const;

    Play &_play;
    QByteArrayList _taps;
};
