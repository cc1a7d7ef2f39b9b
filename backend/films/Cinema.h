#pragma once
#include "catalogue/Catalogue.h"
#include "support/HttpServer.h"

#include <deque>
#include <QProcess>

namespace backend {

// Hands out films and pictures. Each film is made when it is first asked for, and stays in the folder; one that is
// older than the drawings is made anew.
//
// Who moves the time by hand plays no real films, and gets their names in place of them.
class Cinema {
public:
    Cinema(const Catalogue &catalogue, const QString &folder);
    ~Cinema();

    using Answer = HttpServer::Answer;
    Answer answer(const QString &path);
    // Nobody has to wait for it.
    bool isReady(const Film &film) const;
    // Makes one film after the other while nobody waits for any, and first those that a newcomer may play.
    void prepareAll();

private:
    struct Job {
        QString film;
        std::vector<std::function<void()>> waiting = {};
        QProcess *process = nullptr; // once it is under way
    };

    QString pathOf(const QString &film, const QString &size) const;
    bool isMade(const QString &film) const;
    Answer film(const QString &id, const QString &path);
    // As few as possible with which each playlist of a newcomer has a whole quiz.
    std::vector<const Film *> firstFilms() const;
    void startJobs();
    void end(const QString &film);
    Answer picture(const QString &kind, const QString &id) const;

    const Catalogue &_catalogue;
    const QString _folder;
    std::deque<Job> _jobs;
    std::vector<const Film *> _toPrepare; // the next one last
};

} // namespace backend
