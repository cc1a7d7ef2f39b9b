/*
 * Stores published pictures as plain files in numbered folders. answer() recognises two requests,
 * one for a new album and one for a photo in an existing album, and leaves other paths to its
 * caller. Each album has an "album.txt" that starts with its name and gains a line for each photo.
 */
#include "facebook/PhotoAlbums.h"

#include <QFile>
#include <QRegularExpression>

namespace backend {

namespace {

HttpServer::Answer refusal(const QString &message) {
    return {QJsonObject{{"error", QJsonObject{{"message", message}}}}, 400};
}

// The last part of a form.
QByteArray fileOf(const QByteArray &form) {
    // The content starts after the blank line that ends the part's headers, hence the 4
    // characters, and stops before the line break of the closing boundary.
    const qsizetype begin = form.indexOf("\r\n\r\n", form.indexOf("; filename=")) + 4;
    return form.mid(begin, form.lastIndexOf("\r\n--") - begin);
}

void write(const QString &path, const QByteArray &bytes, QIODevice::OpenMode mode = QFile::WriteOnly) {
    QFile file(path);
    if (file.open(mode))
        file.write(bytes);
}

} // namespace

// `_albums` is built from `_ownFolder`, so the latter must stay declared first.
PhotoAlbums::PhotoAlbums(const QString &folder)
    : _ownFolder(folder.isEmpty() ? std::make_unique<QTemporaryDir>() : nullptr)
    , _albums((_ownFolder ? _ownFolder->path() : folder) + "/albums") {}

std::optional<HttpServer::Answer> PhotoAlbums::answer(const HttpServer::Request &request) const {
    static const QRegularExpression known("^/graph/(?:me/albums|(\\d+)/photos)$");
    const auto path = known.match(request.path);
    if (!path.hasMatch())
        return std::nullopt;
    if (request.fields["access_token"].isEmpty())
        return refusal("Nobody is signed in");
    // Only the path for photos captures a number; for "me/albums" this is empty.
    const QString album = path.captured(1);
    if (album.isEmpty())
        return QJsonObject{{"id", makeAlbum(request.fields["name"])}};
    if (!_albums.exists(album))
        return refusal("There is no such album");
    return QJsonObject{{"id", keep(request, _albums.filePath(album))}};
}

QString PhotoAlbums::makeAlbum(const QString &name) const {
    // With two folders there, the new album is "3". Photos are numbered in the same way.
    const QString id = QString::number(_albums.entryList(QDir::Dirs | QDir::NoDotAndDotDot).size() + 1);
    _albums.mkpath(id);
    write(_albums.filePath(id + "/album.txt"), name.toUtf8() + '\n');
    return id;
}

QString PhotoAlbums::keep(const HttpServer::Request &request, const QDir &album) {
    const QString id = QString::number(album.entryList({"*.jpg"}).size() + 1);
    write(album.filePath(id + ".jpg"), fileOf(request.body));
    write(album.filePath("album.txt"), (id + ": " + request.fields["message"] + '\n').toUtf8(), QFile::Append);
    return id;
}

} // namespace backend
