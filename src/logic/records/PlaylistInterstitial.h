#pragma once
#include "platform/data/JsonReader.h"

// The sponsor of a quiz, who may show a picture with links after it. One that is only an advertiser has none.
struct PlaylistInterstitial {
    // What the server hears of.
    static constexpr auto INTERSTITIAL_VIEW_TRACKING_TYPE = "interView", LIKE_TRACKING_TYPE = "like",
                          FOLLOW_TRACKING_TYPE = "follow", BUY_TRACKING_TYPE = "buy";

    // With the playlist of the quiz.
    PlaylistInterstitial(const JsonReader &json, const QString &genreId, const QString &genreName)
        : genreId(genreId)
        , genreName(genreName)
        , ref(json.text("ref"))
        , advertiser(json.text("advertiser")) {
        if (json.isSent("advertiser"))
            return;
        image = json.text("image");
        redirectionUrl = json.text("redirectionUrl");
        facebookUrl = json.text("facebookUrl");
        facebookPageId = json.text("facebookPageId");
        twitterLogin = json.text("twitterLogin");
        locales = json.texts("locales");
        sponsorLoadingImage = json.text("sponsorLoadingImage");
    }

    QString genreId, genreName, ref, advertiser;
    QString image, redirectionUrl, facebookUrl, facebookPageId, twitterLogin;
    QStringList locales;
    QString sponsorLoadingImage;   // for the loading screen of the quiz
    bool userOwnsPlaylist = false; // at the start of the quiz
};
