/*
 * Reads a movie from server JSON and derives from it the texts and links that screens need:
 * proposals for a question, clip and picture addresses, shop searches and pages for the social
 * network. The fields are fixed once constructed, and the getters build their result from them on
 * each call. Base addresses come from the configuration, and text from the server is encoded
 * before it goes into a shop search.
 */
#include "logic/records/Movie.h"

#include "logic/GameConfig.h"
#include "logic/Logger.h"

#include <QUrl>
#include <QUrlQuery>

namespace {

constexpr Setting LINK_REDIRECT_BASE_URL("LINK_REDIRECT_BASE_URL");
constexpr Setting AMAZON_SEARCH_URL("AMAZON_SEARCH_URL");
constexpr Setting AMAZON_AFFILIATE_TAG("AMAZON_AFFILIATE_TAG");
constexpr Setting GOOGLE_PLAY_SEARCH_URL("GOOGLE_PLAY_SEARCH_URL");

QString searchWords(const QString &text) {
    // Encoding comes first, so that a plus in the title is already %2B when spaces become plus
    // signs: "Fast & Furious" gives "Fast+%26+Furious".
    return QUrl::toPercentEncoding(text).replace("%20", "+");
}

QString openGraphUrl(const QString &kind, const QString &id) {
    return GameConfig::OPEN_GRAPH_OBJECT_DIRECTORY_URL + kind + '/' + id + '/';
}

} // namespace

Movie::Movie(const JsonReader &json)
    : id(json.text("id"))
    , title(json.text("title"))
    , actor(json.text("actor"))
    , director(json.text("director"))
    , actors(json.texts("actors"))
    , directors(json.texts("directors"))
    , copyright(json.value("copyright").isObject() ? json.object("copyright").text("us") : json.text("copyright"))
    , year(std::max(json.int32("year"), 0))
    , rating(json.real("rating"))
    , sampleUrl(json.text("sampleUrl"))
    , picUrl(json.text("picUrl"))
    , itunesUrl(json.text("itunesUrl"))
    , youtubeTrailer(json.text("youtubeTrailer"))
    , actorId(json.text("actorId"))
    , directorId(json.text("directorId")) {}

QString Movie::getProposalFromType(const QString &type, int maxChar) const {
    const std::map<QString, QString> proposals{{"Title", title}, {"Actor", actor}, {"Director", director}};
    const auto proposal = proposals.find(type);
    if (proposal == proposals.end()) {
        Logger::error("wrong given type", "type is " + type);
        return "";
    }
    const QString &text = proposal->second;
    // The dots come on top of the limit: with 10, "The Godfather" becomes "The Godfat...". A limit
    // of 0 means no cut.
    return maxChar > 0 && text.size() > maxChar ? text.left(maxChar) + "..." : text;
}

QString Movie::getActors() const {
    return actors.mid(0, 2).join(", ");
}
QString Movie::getDirectors() const {
    return directors.join(", ");
}

QString Movie::getClipUrl(bool isOnWifi) const {
    return GameConfig::CLIPS_URL + "/tr-samples/10s/" + (isOnWifi ? "596x446/" : "low/") + sampleUrl;
}

QString Movie::getPictureUrl(bool fullSize) const {
    // The picture service makes small ones, but not of plain files.
    const bool canShrink = !picUrl.isEmpty() && !picUrl.contains(".jpg");
    return canShrink && !fullSize ? picUrl + "=s150" : picUrl;
}

QString Movie::getYoutubeTrailerId() const {
    if (!youtubeTrailer.isEmpty() && !youtubeTrailer.contains('?'))
        Logger::warn("[Youtube Trailer]", "cannot get the video version for youtube");
    // Takes what follows the question mark, so "watch?v=abc&t=5" gives "abc". A link without one
    // gives an empty id.
    return QUrlQuery(youtubeTrailer.section('?', 1, 1)).queryItemValue("v");
}

QString Movie::getItunesUrl() const {
    const QString redirect = LINK_REDIRECT_BASE_URL;
    // With no redirect configured, the shop link is used directly.
    if (itunesUrl.isEmpty() || redirect.isEmpty())
        return itunesUrl;
    // The whole link becomes one value behind the redirect, so its slashes are encoded as well, in
    // lower case: "a/b~c" gives "a%2fb%7Ec".
    return redirect + QUrl::toPercentEncoding(itunesUrl, "@*+/", "~").replace("/", "%2f");
}

QString Movie::getAmazonMovieUrl() const {
    const QString url = AMAZON_SEARCH_URL +
                        "?ie=UTF8&Adv-Srch-DVD-Submit.x=26&Adv-Srch-DVD-Submit.y=8&camp=1789&creative=390957"
                        "&linkCode=ur2&search-alias=dvd&sort=relevancerank&tag=" +
                        AMAZON_AFFILIATE_TAG + "&unfiltered=1&field-title=" + searchWords(title);
    // An unknown director is left out of the search altogether instead of being sent as an empty
    // condition.
    return director.isEmpty() ? url : url + "&field-director=" + searchWords(director);
}

QString Movie::getGooglePlayUrl() const {
    return GOOGLE_PLAY_SEARCH_URL + "?docType=6&c=movies&q=" + searchWords(title);
}

QString Movie::getOpenGraphUrl(const QString &movieId) {
    return openGraphUrl("movie", movieId);
}
// Empty when the id is unknown, since the address would otherwise name no one.
QString Movie::getActorOpenGraphUrl() const {
    return actorId.isEmpty() ? "" : openGraphUrl("actor", actorId);
}
QString Movie::getDirectorOpenGraphUrl() const {
    return directorId.isEmpty() ? "" : openGraphUrl("director", directorId);
}
