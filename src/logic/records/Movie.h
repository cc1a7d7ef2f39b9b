#pragma once
#include "logic/records/ILikeableObject.h"
#include "platform/data/JsonReader.h"

// A movie: an answer to choose from, or an entry of a playlist. What the server does not know is null, or 0.
class Movie final : public ILikeableObject {
public:
    explicit Movie(const JsonReader &json);

    const QString id, title, actor, director;
    const QStringList actors, directors;
    const QString copyright;
    const int year;
    const double rating;
    const QString sampleUrl; // its ten seconds of film, beneath the folder of a quality
    const QString picUrl, itunesUrl, youtubeTrailer, actorId, directorId;

    // What a question of this type asks for, cut to so many characters if any are given.
    QString getProposalFromType(const QString &type, int maxChar = 0) const;
    QString getActors() const; // the first two
    QString getDirectors() const;

    QString getClipUrl(bool isOnWifi) const;
    QString getPictureUrl(bool fullSize = false) const;
    QString getYoutubeTrailerId() const;
    // Where to buy it. Only the first may be missing.
    QString getItunesUrl() const;
    QString getAmazonMovieUrl() const;
    QString getGooglePlayUrl() const;

    static QString getOpenGraphUrl(const QString &movieId);
    QString getOpenGraphUrl() const override { return getOpenGraphUrl(id); }
    QString getActorOpenGraphUrl() const;
    QString getDirectorOpenGraphUrl() const;
    QString getBackEndLikeId() const override { return id; }
};
