/*
 * Makes a film in two sizes with one run of ffmpeg, which reads the sound from a file and the
 * frames from its standard input. The results are written under names ending in ".part" and get
 * their real names only after ffmpeg has ended well.
 */
#include "films/printFilm.h"

#include "films/Scene.h"
#include "films/soundTrack.h"
#include "platform/Log.h"

#include <QDir>
#include <QProcess>
#include <QScopeGuard>

namespace backend {

bool printFilm(const Film &film, const QString &folder) {
    // Whoever ends the program meanwhile leaves it there, and the next one takes it away.
    QFile sound(folder + '/' + film.id + ".sound");
    const auto removal = qScopeGuard([&] { sound.remove(); });
    QDir().mkpath(folder);
    // ffmpeg opens the file by its name while it is still open here, so the sound must have left
    // the buffer.
    if (!sound.open(QIODevice::WriteOnly) || sound.write(soundTrack(film)) < 0 || !sound.flush())
        return false;

    // Nobody may find a film that is only half there.
    const QString name = '/' + film.id + ".mp4", unfinished = name + ".part";
    const QStringList sizes{"596x446", "low"};
    // Raw frames and raw sound have no header, so their format is stated before each input. 240
    // frames at 24 a second last 10 seconds. Paths are added apart from this, because split()
    // would break them at a blank.
    QStringList arguments = QString("-loglevel error -y -f rawvideo -pix_fmt bgra -s %1x%2 -r 24 -i - "
                                    "-f s16le -ar %3 -ac 1 -i")
                                .arg(Scene::SIZE.width())
                                .arg(Scene::SIZE.height())
                                .arg(SOUND_RATE)
                                .split(' ');
    arguments << sound.fileName();
    for (const QString &size : sizes) {
        QDir(folder).mkpath(size);
        // Options count for the output that follows them, so this scales the small film only.
        if (size == "low")
            arguments << "-s"
                      << "320x240";
        // The format is named because ffmpeg can't tell it from the ending ".part".
        arguments << QString("-c:v libx264 -threads 1 -preset veryfast -crf 22 -pix_fmt yuv420p -c:a aac -b:a 64k "
                             "-movflags +faststart -f mp4")
                         .split(' ')
                  << folder + '/' + size + unfinished;
    }

    QProcess ffmpeg;
    ffmpeg.start("ffmpeg", arguments);
    Scene scene(film, Scene::WithCredits);
    for (int i = 0; i < Scene::FRAMES; ++i) {
        const QImage &frame = scene.nextFrame();
        ffmpeg.write(reinterpret_cast<const char *>(frame.constBits()), frame.sizeInBytes());
        // Each frame, about a megabyte, is passed on before the next is drawn, so that they don't
        // pile up in memory. If ffmpeg has ended, waiting fails and the loop stops.
        while (ffmpeg.bytesToWrite() > 0 && ffmpeg.waitForBytesWritten()) {
        }
    }
    // The end of its input tells ffmpeg that there are no more frames.
    ffmpeg.closeWriteChannel();
    ffmpeg.waitForFinished();
    if (ffmpeg.exitStatus() != QProcess::NormalExit || ffmpeg.exitCode() != 0) {
        Log().error(film.title + " can't be made", ffmpeg.errorString() + ' ' + ffmpeg.readAllStandardError());
        return false;
    }
    return std::ranges::all_of(sizes, [&](const QString &size) {
        // rename() doesn't replace an existing file, so the outdated film goes first. "low" must
        // stay the last size, since Cinema takes it as the sign that both are there.
        QFile::remove(folder + '/' + size + name);
        return QFile::rename(folder + '/' + size + unfinished, folder + '/' + size + name);
    });
}

} // namespace backend
