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
    // Makes one film after the other while nobody waits for any, so that later nobody has to.
    void prepareAll();

private:
    struct Job {
        QString film;
        std::vector<std::function<void()>> waiting = {};
        QProcess *process = nullptr; // once it is under way
    };

    QString pathOf(const QString &film, const QString &size) const;
    Answer film(const QString &id, const QString &path);
    void startJobs();
    void end(const QString &film);
    Answer picture(const QString &kind, const QString &id) const;

    const Catalogue &_catalogue;
    const QString _folder;
    std::deque<Job> _jobs;
    bool _preparesAll = false;
};

} // namespace backend
