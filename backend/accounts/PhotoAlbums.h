#pragma once
#include "support/HttpServer.h"

#include <QDir>
#include <QTemporaryDir>

namespace backend {

// Stands in for Facebook's albums, in which players publish pictures. Each is a folder to look into: the pictures, and
// what was said about them.
class PhotoAlbums {
public:
    static inline const QString PATH = "/graph/";

    // Without a folder they end with the program.
    explicit PhotoAlbums(const QString &folder);

    HttpServer::Answer answer(const HttpServer::Request &request) const;

private:
    HttpServer::Answer makeAlbum(const HttpServer::Request &request) const;
    static HttpServer::Answer keep(const HttpServer::Request &request, const QDir &album);

    const QTemporaryDir _ownFolder;
    const QDir _albums;
};

} // namespace backend
