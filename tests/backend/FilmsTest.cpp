/*
 * Checks the made-up films from the catalogue to the finished picture. The first tests go through
 * the catalogue and its drawings and need no requests: they look for quizzes with distinct
 * answers, for drawings behind the names that films use, and for pictures that differ from film to
 * film. The later ones print a film to video files and follow the addresses in the server's
 * records to real images.
 */
#include "backend/Visitor.h"
#include "films/Drawing.h"
#include "films/printFilm.h"
#include "logic/Settings.h"
#include "platform/net/Picture.h"

#include <QProcess>

using Films = BackendTest;

TEST_F(Films, aQuizIsMadeOfFilmsThatCanBeToldApart) {
    for (const backend::Playlist &playlist : backend.catalogue.playlists) {
        EXPECT_GE(playlist.films.size(), 20) << "soon known by heart: " << qPrintable(playlist.name);
        // The cover has to be one of the playlist's own films, and that film may be listed just
        // once.
        EXPECT_EQ(std::ranges::count(playlist.films, backend.catalogue.film(playlist.cover)), 1)
            << qPrintable(playlist.name);
    }
    for (const backend::Film &film : backend.catalogue.films())
        for (const char *type : {"Title", "Actor", "Director"}) {
            EXPECT_LE(film.answer(type).size(), 27) << "an answer shows no more";
            // The set starts with the right answer and drops duplicates. Three wrong answers with
            // texts of their own make it four; if two films shared a director, it would stay at
            // three.
            QSet<QString> answers{film.answer(type)};
            for (const backend::Film *other : backend.catalogue.wrongAnswers(film, type))
                answers << other->answer(type);
            EXPECT_EQ(answers.size(), 4) << qPrintable(film.title) << ' ' << type;
        }
}

TEST_F(Films, allThatIsSeenInThemIsDrawn) {
    using backend::Drawing;
    for (const backend::Film &film : backend.catalogue.films()) {
        EXPECT_TRUE(Drawing::exists(film.setting)) << qPrintable(film.setting);
        // An extra may be drawn in the air or on the ground, and one of the two is enough.
        for (const QString &extra : film.extras)
            EXPECT_TRUE(Drawing::exists("air/" + extra) || Drawing::exists("ground/" + extra)) << qPrintable(extra);
    }
}

// Or a tiger with his briefcase is seen in each film with a tiger, and one of them has resigned.
TEST_F(Films, theSameThingLooksDifferentInEachFilm) {
    using backend::Drawing;
    std::map<QString, std::map<QString, QImage>> pictures; // by the thing, then by the title
    for (const backend::Film &film : backend.catalogue.films())
        for (const QString &extra : film.extras) {
            // Size and position are the same for each film and the setting is left out, so a
            // difference between two pictures can only come from the film's words.
            Drawing drawing({400, 300}, film.words);
            const auto clip = drawing.add((Drawing::exists("air/" + extra) ? "air/" : "ground/") + extra);
            clip->x = 200;
            clip->y = 200;
            const QImage picture = drawing.next().copy();
            // Each picture is compared with those of the earlier films that have the same extra,
            // so three films with a cat make three comparisons.
            for (const auto &[title, other] : pictures[extra])
                EXPECT_NE(picture, other)
                    << qPrintable(extra) << " in " << qPrintable(title) << " and " << qPrintable(film.title);
            pictures[extra][film.title] = picture;
        }
}

TEST_F(Films, theirDrawingsAskForWordsThatFilmsHave) {
    using backend::Drawing;
    QSet<QString> words;
    for (const backend::Film &film : backend.catalogue.films())
        words.unite({film.words.begin(), film.words.end()});
    // A child's name can make it depend on words: "if-red-old" asks for "red" and "old". A word
    // that no film has would be a condition that is never met. The function calls itself for the
    // children of children, which is why it is a std::function and not auto.
    const std::function<void(const Node &)> check = [&](const Node &in) {
        for (const NodePtr &child : in.children()) {
            if (child->name.startsWith("if-")) {
                for (const QByteArray &word : child->name.mid(3).split('-'))
                    EXPECT_TRUE(words.contains(QString::fromUtf8(word))) << child->name.constData();
            }
            check(*child);
        }
    };
    // The nodes are looked at but never drawn, so the smallest size will do.
    Drawing drawing({1, 1}, {});
    for (const QString &word : std::as_const(words))
        for (const char *folder : {"", "air/", "ground/"})
            if (Drawing::exists(folder + word))
                check(*drawing.add(folder + word));
}

TEST_F(Films, whatIsSeenDoesNotGiveTheTitleAway) {
    const backend::Film &film = *backend.catalogue.film("the-lighthouse-cat");
    // Other wrong answers may be chosen each time, so one good round would prove little.
    for (int i = 0; i < 20; ++i) {
        const auto others = backend.catalogue.wrongAnswers(film, "Title");
        const auto has = [&](auto suits) { return std::ranges::any_of(others, suits); };
        // A player who sees a cat in a harbour must find another title with a cat and another with
        // a harbour among the wrong ones, or the picture alone would decide the question.
        EXPECT_TRUE(has([](const backend::Film *other) { return other->extras.contains("Cat"); }));
        EXPECT_TRUE(has([](const backend::Film *other) { return other->setting == "Harbour"; }));
    }
}

TEST_F(Films, aFilmIsTenSecondsInBothSizesWithSound) {
    const backend::Film &film = *backend.catalogue.film("the-lighthouse-cat");
    ASSERT_TRUE(backend::printFilm(film, folder.path()));
    for (const auto &[size, picture] : {std::pair("596x446", "596,446"), std::pair("low", "320,240")}) {
        // This needs ffprobe on the path. If it can't be started, the output is empty and both
        // comparisons below fail.
        QProcess probe;
        probe.start("ffprobe", {"-v", "error", "-show_entries", "stream=codec_name,width,height,duration", "-of", "csv",
                                folder.path() + '/' + size + "/the-lighthouse-cat.mp4"});
        probe.waitForFinished();
        const QStringList streams = QString::fromUtf8(probe.readAll()).split('\n');
        // The first line for the larger size has to read "stream,h264,596,446,10.000000". Of the
        // sound only the codec is compared, not the length.
        EXPECT_EQ(streams.value(0), "stream,h264," + QString(picture) + ",10.000000");
        EXPECT_TRUE(streams.value(1).startsWith("stream,aac,")) << qPrintable(streams.value(1));
    }
}

TEST_F(Films, whatTheRecordsNameIsThere) {
    const QJsonObject quiz =
        ann->game(&ServerCallManager::getQuiz, QJsonObject{{"userId", ann->id}, {"random", 1}, {"playlistId", "1"}});
    const QJsonValue film = quiz["quiz"].toObject()["questions"].toArray()[0].toObject()["data"].toArray()[0];
    // The size is added with "&", so the stored address must already have a query.
    const QString rival = backend.state.player(quiz["opponentId"].toString())->pictureUrl + "&width=70&height=70";
    QStringList addresses{film["picUrl"].toString(), rival};
    for (const QJsonValue &award :
         ann->game(&ServerCallManager::getAchievementsProgress, ann->id)["achievements"].toArray())
        addresses << Settings::instance().value("IMAGE_CDN_ROOT_PATH") + "achievements/80x80/" +
                         award["id"].toString() + ".png";
    // Without this an empty list of achievements would go unnoticed: film and rival make two
    // addresses, so at least 19 achievements must have come.
    ASSERT_GT(addresses.size(), 20);
    for (const QString &address : std::as_const(addresses)) {
        QImage picture;
        loadPicture(address, [&](const QImage &loaded, const QString &) { picture = loaded; });
        // No time passes, but what is already due runs, so the picture is there before the next
        // address is tried. If the handler is not called, the picture stays null and the check
        // fails.
        world.clock.advance(0);
        EXPECT_FALSE(picture.isNull()) << qPrintable(address);
    }
}
