#pragma once
#include "platform/data/JsonReader.h"

// The quiz that a message comments: what `QuizController::getQuizContextForChat` has attached to it.
class GameLumoContextData {
public:
    explicit GameLumoContextData(const QJsonValue &appData)
        : _quiz(JsonReader(appData).object("quiz")) {}

    bool hasQuiz() const { return !_quiz.all().isEmpty(); }
    bool isQuizCompleted() const { return _quiz.text("state") == "completed"; } // by both players
    int getSenderScore() const { return _quiz.int32("senderScore"); }
    int getOpponentScore() const { return _quiz.int32("opponentScore"); }
    QString getPlaylistName() const { return _quiz.text("playlistName"); }

private:
    JsonReader _quiz;
};
