#pragma once
#include "support/HttpServer.h"

#include <QDir>
#include <QTemporaryDir>

namespace backend {

// Facebook's albums, in which players publish pictures. Each is a folder to look into: the pictures, and what was said
// about them.
class PhotoAlbums {
public:
    // Without a folder they end with the program.
    explicit PhotoAlbums(const QString &folder);

    // Nothing when the request is about something else.
    std::optional<HttpServer::Answer> answer(const HttpServer::Request &request) const;

private:
    QString makeAlbum(const QString &name) const;
    static QString keep(const HttpServer::Request &request, const QDir &album);

    const std::unique_ptr<QTemporaryDir> _ownFolder;
    const QDir _albums;
};

} // namespace backend
