/*
 * Puts the result of a quiz between the player and Maya on a test stage. quiz() writes the quiz as
 * JSON from two lists of questions answered right and hands it to a QuizManager, and show() opens
 * the result screen with it. The challenge is shared between the session, the managers and the
 * test, while films and message are read when the quiz is built, so changes to those two have to
 * come before show(). Cinema swaps the plain films for ones with posters from its own server.
 */
#pragma once
#include "logic/quiz/QuizManager.h"
#include "logic/values/PlayerNumbers.h"
#include "PlayerOnStage.h"
#include "support/HttpServer.h"
#include "support/pictureFile.h"

#include <QPainter>

// Previous is a completed quiz of the player's with the answers of both, shown along with one by
// Maya. Current is Maya's quiz, answered by the player. Waiting is the player's own, which Maya
// has not answered yet.
enum class QuizKind { Previous, Current, Waiting };

// Maya, whose id is 42, and the player have a quiz; its result shows.
struct ResultOnStage : PlayerOnStage {
    explicit ResultOnStage(QSize size = {640, 960})
        : PlayerOnStage(size) {
        challenge->opponentId = "42";
        challenge->opponentName = "Maya L.";
        challenge->userWeeklyScore = 2;
        challenge->opponentWeeklyScore = 1;
        challenge->isOpponentOnline = true;
        challenge->chatStatus.emplace(json(R"({"state": "OK"})"));
        hub->session.pvpStatusArray->push_back(challenge);
        CashAmountUIManager::set(1243);
    }

    // The right answers of both are those at these questions; each takes a second.
    std::shared_ptr<QuizManager> quiz(QuizKind kind, const QList<int> &mine = {0, 1, 2, 4},
                                      const QList<int> &theirs = {0, 2, 3}) {
        const char *const me = "7", *const them = "42";
        const auto answer = [](bool isRight) {
            // The right choice is 1 in each question below, so a right answer becomes 1 and a
            // wrong one 0.
            return QJsonObject{{"answerTime", 1000}, {"answerIndex", int(isRight)}};
        };
        const auto make = [&](const char *creator, const char *state) {
            QJsonArray questions;
            for (int i = 0; i < 5; ++i) {
                const QJsonObject film = films[i];
                QJsonObject question{
                    {"type", "Title"}, {"answerIndex", 1}, {"data", QJsonArray{film, film, film, film}}};
                // The first user is whoever created the quiz. With Previous and the default lists,
                // question 1 of the player's quiz gets a right first answer and a wrong second
                // one. Pointers are compared, so make() has to be called with me or them and not
                // with a text of its own.
                if (creator == them || kind == QuizKind::Previous)
                    question["firstUserAnswer"] = answer((creator == me ? mine : theirs).contains(i));
                if (creator == me && kind == QuizKind::Previous)
                    question["secondUserAnswer"] = answer(theirs.contains(i));
                questions << question;
            }
            return std::make_shared<Quiz>(QJsonObject{{"createdBy", creator},
                                                      {"createdAt", 1700000000},
                                                      {"playlistName", "Rainy Sunday Classics"},
                                                      {"currentState", state},
                                                      {"message", message},
                                                      {"userLevel", 150},
                                                      {"opponentLevel", 60},
                                                      {"questions", questions}},
                                          "7");
        };
        // Nothing is left to play here: the completed quiz holds the answers of both, so no
        // progress is stored.
        if (kind == QuizKind::Previous)
            return std::make_shared<QuizManager>(*hub, make(them, "secondPlayerTurn"), challenge,
                                                 make(me, "completed"));
        const auto played = std::make_shared<QuizManager>(
            *hub, kind == QuizKind::Current ? make(them, "secondPlayerTurn") : make(me, "init"), challenge);
        QJsonArray answers;
        for (int i = 0; i < 5; ++i)
            answers << answer(mine.contains(i));
        // The JSON of the other two kinds lacks the player's answers. They are kept as progress
        // under Maya's id, and are stored before resume() is called.
        user->setQuizProgressWith("42", answers);
        played->resume();
        return played;
    }
    std::shared_ptr<QuizManager> show(QuizKind kind, const QList<int> &mine = {0, 1, 2, 4},
                                      const QList<int> &theirs = {0, 2, 3}) {
        hub->quizManager = quiz(kind, mine, theirs);
        screens->showResultScreen(hub->quizManager, {}, false, false);
        return hub->quizManager;
    }
    void wait(double seconds) { world.clock.advance(seconds * 1000); }

    const std::shared_ptr<PvPStatus> challenge = std::make_shared<PvPStatus>();
    QString message;
    std::array<QJsonObject, 5> films = [] {
        std::array<QJsonObject, 5> all;
        for (int i = 0; i < 5; ++i)
            all[i] = {{"id", QString::number(i)}, {"title", "Film " + QString::number(i)}};
        return all;
    }();
};

// For pictures that look like the game.
struct Cinema {
    // The server is a member, so this object has to live as long as posters may still be loaded.
    // Only quizzes built after it show these films. The fourth film brings a long title and no
    // director into the layout.
    explicit Cinema(ResultOnStage &result) {
        const struct {
            const char *title, *actor, *director, *color;
        } films[]{{"Last Train to Marrow Bay", "Hester Vane", "Ugo Lamberti", "#C2593A"},
                  {"The Salt Clock", "Idris Okoro", "Pia Nordahl", "#F2A62B"},
                  {"A Comet for Clara", "Lena Bruhn", "Theo Marchetti", "#6B4AA0"},
                  {"The Extraordinarily Long and Winding Road to Eleven Bridges", "Sami Koskela", "", "#2E6F8C"},
                  {"Captain Marzipan", "Rosa Quist", "Bram de Wit", "#D46A8C"}};
        for (int i = 0; i < 5; ++i) {
            const QString path = QString("/%1.jpg").arg(i);
            server.on(path, poster(films[i].color));
            result.films[i] = {{"id", QString::number(i)},
                               {"title", films[i].title},
                               {"actor", films[i].actor},
                               {"director", films[i].director},
                               {"copyright", "© 1987 Marrow Bay Pictures. All rights reserved."},
                               {"picUrl", server.url(path).toString()}};
        }
    }
    static QByteArray poster(QColor color) {
        QImage picture(100, 150, QImage::Format_RGB32);
        QPainter painter(&picture);
        QLinearGradient sky(0, 0, 0, picture.height());
        sky.setColorAt(0, color);
        sky.setColorAt(1, color.darker(300));
        painter.fillRect(picture.rect(), sky);
        painter.setBrush(QColor("#FFE27A"));
        painter.drawEllipse(QPoint(60, 50), 18, 18);
        // The painter has to let go of the picture before it is encoded.
        painter.end();
        return pictureFile(picture);
    }
    HttpServer server;
};
