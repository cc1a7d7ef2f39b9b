/*
 * Hands out clips and pictures, and has child processes make the films that are missing or
 * outdated. film() either reads a file at once or puts the request into a job's `waiting`;
 * startJobs() starts processes for the first jobs, and end() removes a job, starts the next and
 * lets the waiting requests go on. Films from `_toPrepare` become jobs only while there are no
 * others, so they hardly delay a request. `_jobs` has no lock, so all this belongs on one thread.
 */
#include "films/Cinema.h"

#include "films/Scene.h"
#include "logic/records/quizSize.h"

#include <QBuffer>
#include <QCoreApplication>
#include <QDateTime>
#include <QDirIterator>
#include <QThread>

namespace backend {

namespace {

QDateTime lastChangeOfDrawings() {
    QDateTime last;
    for (const char *folder : {"/films/scenes", "/data"})
        for (QDirIterator files(BACKEND_FOLDER + QString(folder), QDir::Files, QDirIterator::Subdirectories);
             files.hasNext();) {
            // fileInfo() speaks of the file that next() has just stepped to, so this must come
            // first.
            files.next();
            last = std::max(last, files.fileInfo().lastModified());
        }
    return last;
}

bool isNew(const QString &film) {
    static const QDateTime drawn = lastChangeOfDrawings(); // before the start; a quiz asks this a thousand times
    // A missing film has an invalid time, which sorts before every valid one, so it is not new
    // either.
    return QFileInfo(film).lastModified() > drawn;
}

HttpServer::Answer encoded(const QImage &image, const char *format) {
    QByteArray bytes;
    QBuffer buffer(&bytes);
    image.save(&buffer, format, 90);
    return bytes;
}

HttpServer::Answer jpeg(const QImage &image) {
    return encoded(image, "jpg");
}

HttpServer::Answer awardPicture(const QString &achievement) {
    const auto clip = ClipLibrary().make("AwardPicture");
    const QByteArray label = achievement.toUtf8();
    // An achievement without a label of its own has no picture.
    if (!clip->hasLabel(label))
        return {"", 404};
    clip->gotoAndStop(label);
    return encoded(clip->picture({}, {80, 80}), "png");
}

} // namespace

Cinema::Cinema(const Catalogue &catalogue, const QString &folder)
    : _catalogue(catalogue)
    , _folder(folder) {}

Cinema::~Cinema() {
    for (const Job &job : _jobs)
        if (job.process) {
            // Disconnected first, or else the end of the process would call end(), which changes
            // `_jobs` during this loop and starts further processes.
            job.process->disconnect();
            job.process->kill();
            job.process->waitForFinished();
            delete job.process;
        }
}

// Such as "/clips/tr-samples/10s/low/ID.mp4", "/pictures/players/ID.jpg", "/pictures/achievements/80x80/ID.png".
Cinema::Answer Cinema::answer(const QString &path) {
    // For "/clips/tr-samples/10s/low/ID.mp4" these are "low" and "ID".
    const QString folder = path.section('/', -2, -2), id = path.section('/', -1).section('.', 0, 0);
    if (!path.startsWith("/clips/"))
        return picture(folder, id);
    if (!_catalogue.film(id) || (folder != "low" && folder != "596x446"))
        return Answer("", 404);
    if (World::current().clock.mode() == Clock::Mode::ByHand)
        return id;
    return film(id, pathOf(id, folder));
}

bool Cinema::isMade(const QString &film) const {
    // Looking at "low" is enough for both sizes, because printFilm() puts that one in place last.
    return isNew(pathOf(film, "low"));
}

bool Cinema::isReady(const Film &film) const {
    return World::current().clock.mode() == Clock::Mode::ByHand || isMade(film.id);
}

void Cinema::prepareAll() {
    for (const Film &film : _catalogue.films())
        _toPrepare.push_back(&film);
    // The list is used up from its back, so the first films are appended in reverse. They are in
    // it twice then, but startJobs() skips what is made already.
    std::ranges::reverse_copy(firstFilms(), std::back_inserter(_toPrepare));
    startJobs();
}

// Chooses greedily: each round takes the film that helps the most playlists still short of
// questions. A film in two such playlists has the value 2 and goes before one with 1. It ends when
// no film helps any more, be it that all playlists are full or that their films have run out.
std::vector<const Film *> Cinema::firstFilms() const {
    const QStringList owned = _catalogue.rules.object("newPlayer").texts("playlists");
    std::map<const Playlist *, int> missing;
    for (const Playlist &playlist : _catalogue.playlists)
        if (owned.contains(playlist.id))
            missing[&playlist] = QUESTIONS_OF_QUIZ;
    const auto helps = [](const auto &entry, const Film &film) {
        const auto &films = entry.first->films;
        return entry.second > 0 && std::ranges::find(films, &film) != films.end();
    };
    std::vector<const Film *> chosen;
    const auto value = [&](const Film &film) {
        const bool isChosen = std::ranges::find(chosen, &film) != chosen.end();
        // A chosen film is worth nothing, so none is taken twice and the loop comes to an end.
        return isChosen ? 0 : std::ranges::count_if(missing, [&](const auto &entry) { return helps(entry, film); });
    };
    while (true) {
        const Film &best = *std::ranges::max_element(_catalogue.films(), {}, value);
        if (value(best) == 0)
            return chosen;
        chosen.push_back(&best);
        for (auto &entry : missing)
            if (helps(entry, best))
                --entry.second;
    }
}

QString Cinema::pathOf(const QString &film, const QString &size) const {
    return _folder + "/films/" + size + '/' + film + ".mp4";
}

Cinema::Answer Cinema::film(const QString &id, const QString &path) {
    const auto read = [path] {
        QFile file(path);
        return file.open(QIODevice::ReadOnly) ? Answer(file.readAll()).with("Content-Type", "video/mp4")
                                              : Answer("", 500);
    };
    if (isNew(path))
        return read();
    return Answer::whenReady([=, this](const Answer::Give &give) {
        // Requests for a film that already has a job join it, so that no two processes write the
        // same files.
        auto job = std::ranges::find(_jobs, id, &Job::film);
        if (job == _jobs.end())
            job = _jobs.insert(_jobs.end(), {id});
        job->waiting.push_back([=] { give(read()); });
        startJobs();
    });
}

void Cinema::startJobs() {
    // Goes on past films that are made already, until one has become a job or the list is empty.
    while (_jobs.empty() && !_toPrepare.empty()) {
        const QString next = _toPrepare.back()->id;
        _toPrepare.pop_back();
        if (!isMade(next))
            _jobs.push_back({next});
    }
    // Each keeps two processors busy.
    const size_t atOnce = size_t(std::max(1, QThread::idealThreadCount() / 2));
    // With 8 threads, up to 4 processes run at once; with a single one, half would be 0, and the
    // maximum makes it 1.
    for (size_t i = 0; i < std::min(atOnce, _jobs.size()); ++i) {
        if (_jobs[i].process)
            continue;
        const QString film = _jobs[i].film;
        QProcess *const process = _jobs[i].process = new QProcess;
        process->setProcessChannelMode(QProcess::ForwardedErrorChannel);
        QObject::connect(process, &QProcess::finished, process, [this, film] { end(film); });
        // A process that can't be started never reports `finished`, only this. After a crash both
        // signals come, and end() finds no job the second time.
        QObject::connect(process, &QProcess::errorOccurred, process, [this, film] { end(film); });
        process->start(
            "nice", {QCoreApplication::applicationDirPath() + "/trivella-backend", "--data", _folder, "--film", film});
    }
}

void Cinema::end(const QString &film) {
    const auto ended = std::ranges::find(_jobs, film, &Job::film);
    if (ended == _jobs.end())
        return;
    // Taken out of the queue before anything else runs, because startJobs() and the waiting
    // requests may change `_jobs`.
    const Job job = std::move(*ended);
    _jobs.erase(ended);
    // This runs within a signal of the process itself, so it can't be deleted right here.
    job.process->deleteLater();
    // This drops only the films made ahead; one that is asked for gets its try all the same.
    if (!isMade(film))
        _toPrepare.clear(); // what fails once fails again
    startJobs();
    // They go on after a failure too: read() then answers 500 if there is no file, or hands out
    // the outdated film.
    for (const auto &goOn : job.waiting)
        goOn();
}

Cinema::Answer Cinema::picture(const QString &kind, const QString &id) const {
    if (kind == "80x80")
        return awardPicture(id);
    if (const Rival *rival = _catalogue.rival(id); rival && kind == "players") {
        constexpr int ENLARGED = 2;
        // The portrait is drawn on 140 by 140 pixels, and scaled by the same factor to fill them.
        Drawing drawing(QSize(70, 70) * ENLARGED, rival->portrait);
        const auto portrait = drawing.add("Portrait");
        portrait->scaleX = portrait->scaleY = ENLARGED;
        return jpeg(drawing.next());
    }
    if (const Film *film = _catalogue.film(id); film && kind == "films")
        return jpeg(Scene(*film, Scene::WithoutCredits).poster(Scene::Upright));
    // The cover must be the id of a film in the catalogue.
    if (const Playlist *playlist = _catalogue.playlist(id); playlist && kind == "playlists")
        return jpeg(Scene(*_catalogue.film(playlist->cover), Scene::WithoutCredits).poster(Scene::Square));
    return Answer("", 404);
}

} // namespace backend
