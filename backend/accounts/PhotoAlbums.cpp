/*
 * Takes the two requests with which pictures are published, making an album and adding a photo,
 * and writes them to disk. answer() refuses requests without a token, then tells the two apart by
 * their path. The folders are the only record: ids come from counting what is there.
 */
#include "accounts/PhotoAlbums.h"

#include <QFile>
#include <QRegularExpression>

namespace backend {

namespace {

HttpServer::Answer refusal(const QString &message) {
    return {QJsonObject{{"error", QJsonObject{{"message", message}}}}, 400};
}

// The last part of a form.
QByteArray fileOf(const QByteArray &form) {
    // Skips the headers of the part with the file, up to and including their empty line of 4
    // bytes. The end is the last boundary, so the same bytes within a picture don't cut it short.
    const qsizetype begin = form.indexOf("\r\n\r\n", form.indexOf("; filename=")) + 4;
    return form.mid(begin, form.lastIndexOf("\r\n--") - begin);
}

void write(const QString &path, const QByteArray &bytes, QIODevice::OpenMode mode = QFile::WriteOnly) {
    QFile file(path);
    if (file.open(mode))
        file.write(bytes);
}

} // namespace

// _ownFolder is declared before _albums and so exists already when its path is needed here.
PhotoAlbums::PhotoAlbums(const QString &folder)
    : _albums((folder.isEmpty() ? _ownFolder.path() : folder) + "/albums") {}

HttpServer::Answer PhotoAlbums::answer(const HttpServer::Request &request) const {
    if (request.fields["access_token"].isEmpty())
        return refusal("Nobody is signed in");
    if (request.path == PATH + "me/albums")
        return makeAlbum(request);
    // Only digits pass as an id, so the path can't lead to another folder.
    static const QRegularExpression photos("^/graph/(\\d+)/photos$");
    const QString id = photos.match(request.path).captured(1);
    return id.isEmpty() || !_albums.exists(id) ? refusal("There is no such album")
                                               : keep(request, _albums.filePath(id));
}

HttpServer::Answer PhotoAlbums::makeAlbum(const HttpServer::Request &request) const {
    // With albums 1 and 2 there, the next is 3. This relies on nothing being deleted: without
    // album 1 the count would give 2 again. The photos in keep() are numbered likewise.
    const QString id = QString::number(_albums.entryList(QDir::Dirs | QDir::NoDotAndDotDot).size() + 1);
    _albums.mkpath(id);
    write(_albums.filePath(id + "/album.txt"), request.fields["name"].toUtf8() + '\n');
    return QJsonObject{{"id", id}};
}

HttpServer::Answer PhotoAlbums::keep(const HttpServer::Request &request, const QDir &album) {
    const QString id = QString::number(album.entryList({"*.jpg"}).size() + 1);
    write(album.filePath(id + ".jpg"), fileOf(request.body));
    write(album.filePath("album.txt"), (id + ": " + request.fields["message"] + '\n').toUtf8(), QFile::Append);
    return QJsonObject{{"id", id}};
}

} // namespace backend
