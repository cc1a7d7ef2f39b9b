/*
 * Serves all requests of a game through one HTTP server. The constructor ties the services to one
 * shared state and catalogue and lets them enter their operations in two maps, one for the game
 * and one for the platform. answer() tries, in this order, an answer queued by next(), the live
 * channels, albums, adverts and other special paths, then the operation that operation() finds,
 * and last the site and the cinema. An operation lets the rivals catch up before and after it and
 * then saves the state. Game requests that change something also pass through onlyOnce(), which
 * repeats an earlier answer instead of acting twice.
 */
#include "Backend.h"

#include "accounts/People.h"
#include "accounts/Shapes.h"
#include "game/Likes.h"
#include "logic/interstitials/Interstitial.h"
#include "logic/Settings.h"
#include "platform/Log.h"

#include <QDir>
#include <QFile>
#include <QRegularExpression>

namespace backend {

namespace {

// The pages of the web site. The game shows the raw ones itself.
const std::map<QString, const char *> SITE{
    {"/help", "help.html"},
    {"/play", "play.html"},
    {"/privacy-policy", "raw-privacy-policy.html"},
    {"/static/www/raw-privacy-policy.html", "raw-privacy-policy.html"},
    {"/terms-of-use", "raw-terms-of-use.html"},
    {"/static/www/raw-terms-of-use.html", "raw-terms-of-use.html"},
};

// With the words in place of their names.
HttpServer::Answer page(const QString &name, const std::map<QString, QString> &words = {}) {
    QFile file(BACKEND_FOLDER "/data/site/" + name);
    if (!file.open(QIODevice::ReadOnly))
        return {"", 404};
    QString text = QString::fromUtf8(file.readAll());
    // Words are escaped because a title or a search may hold characters such as & or <, which
    // would otherwise be read as HTML.
    for (const auto &[placeholder, word] : words)
        text.replace(placeholder, word.toHtmlEscaped());
    return HttpServer::Answer(text).with("Content-Type", "text/html");
}

} // namespace

// Members are made in the order in which the class declares them, so the server, the state and the
// catalogue exist before the services that are given them. Without a folder the state gets an
// empty path, and the cinema uses the temporary folder.
Backend::Backend(const QString &folder, quint16 port)
    : server(port)
    , state(folder.isEmpty() ? "" : folder + "/backend.json")
    , _films(server.url("").toString())
    , _chat(state)
    , _live(server.url(LiveChannels::PATH).toString())
    , _facebook(state, catalogue, _films)
    , _challenges(state, catalogue, _films, _chat)
    , _achievements(catalogue)
    , _turns(state, catalogue, _challenges, _achievements)
    , _rivals(state, catalogue, _films, _turns, _chat, _achievements)
    , _accounts(state, _live, _facebook)
    , _playerData(state, catalogue, _challenges, _films)
    , _shop(catalogue, _films)
    , _adverts(state, catalogue, _films)
    , _offers(state, catalogue, _films)
    , _profiles(state, catalogue, _films, _achievements, _offers, _rivals)
    , _albums(folder)
    , _cinema(catalogue, folder.isEmpty() ? QDir::tempPath() : folder) {
    _accounts.addTo(_platform, _game);
    addPeople(_platform, state, _facebook);
    _chat.addTo(_platform, _game);
    _playerData.addTo(_game);
    _turns.addTo(_game);
    _achievements.addTo(_game);
    _shop.addTo(_game);
    _offers.addTo(_game);
    _profiles.addTo(_game);
    addLikes(_game, state);
    _chat.quizContext = [this](const Player &player, const QString &opponent, qint64 createdAt) {
        return _turns.chatContext(player, opponent, createdAt);
    };
    // Both sides of a contact are told, each with the contact as seen from that side. Whoever is
    // unknown or holds no token is passed over.
    _chat.said = [this](const Contact &contact) {
        for (const QString &id : {contact.a, contact.b})
            if (const Player *player = state.player(id); player && !player->tokens.isEmpty())
                _live.tell(*player, {{"contact", shapes::contact(contact, id)}});
    };
    // Does what also surrounds an operation, so that what the rivals do between two requests is
    // saved as well.
    _live.everySecond = [this] {
        _rivals.catchUp();
        state.save();
    };
    // The capture copies the operation entered so far before the assignment replaces it, so the
    // new one calls the old one and not itself. This has to stay below the addTo() calls, or there
    // would be nothing to copy.
    _game["GET quiz/get/"] = [this, getQuiz = _game["GET quiz/get/"]](const Call &call) {
        QJsonObject answer = getQuiz(call);
        if (onlyPage == Interstitial::SPONSOR) {
            QJsonObject quiz = answer.value("quiz").toObject();
            quiz["interstitial"] = QJsonObject{{"ref", "stand-in"}, {"image", quiz.value("playlistPicUrl")}};
            // The quiz above is a copy, as JSON objects are values, so it has to be put back.
            answer["quiz"] = quiz;
        }
        return answer;
    };
    _turns.isReady = [this](const Film &film) { return _cinema.isReady(film); };
    server.onOther([this](const HttpServer::Request &request) {
        // Remains a 500 if answer() throws, and even then goes through the slow network when there
        // is one.
        Answer given("", 500);
        try {
            given = answer(request);
        } catch (const std::exception &error) { // what one request can't do ends none of the others
            Log().error("A request has failed", request.path + ": " + error.what());
        }
        return network ? network->carry(request, given) : given;
    });
}

// Addresses are asked of the server rather than written down, because with port 0 the port is only
// known once it runs.
std::map<QString, QString> Backend::settings() const {
    const auto url = [this](const char *path) { return server.url(path).toString(); };
    std::map<QString, QString> settings{{"CHECK_VERSION_URL", url("/version/")},
                                        {"PLATFORM_URL", url("/platform")},
                                        {"CLIPS_URL", url("/clips")},
                                        {"IMAGE_CDN_ROOT_PATH", url("/pictures/")},
                                        {"SHARE_ROOT_URL", url("/")},
                                        {"YOUTUBE_URL", url("")},
                                        {"GRAPH_API_URL", url("/graph")},
                                        {"FB_APP_ID", url(Facebook::PATH)}, // where a played phone finds it
                                        {"FB_PAGE_ID", "trivella"},
                                        {"FACEBOOK_APP_PAGE_URL", url("/")}};
    // Adds twelve settings: for each of the two systems an id, a key and four zones, for example
    // OFFERWALL_IOS_APP_ID.
    for (const QString &system : QStringList{"IOS", "ANDROID"}) {
        settings["OFFERWALL_" + system + "_APP_ID"] = url(Adverts::PATH);
        settings["OFFERWALL_" + system + "_APP_SECRET_KEY"] = _adverts.token();
        for (const char *place : {"_PHONE_BANNER", "_PHONE_INTERSTITIAL", "_TABLET_BANNER", "_TABLET_INTERSTITIAL"})
            settings["MOPUB_" + system + place + "_ZONE_ID"] = url(Adverts::PATH);
    }
    return settings;
}

void Backend::introduce() const {
    for (const auto &[name, value] : settings())
        Settings::instance().set(name, value);
}

// Answers queue up by path and each serves one request: after two calls for the same path, the
// first request gets the first answer, the second gets the other, and the third is handled as
// usual.
void Backend::next(const QString &path, const Answer &answer) {
    _next[path].push_back([answer](const Perform &) { return answer; });
}

// The operation runs inside the queued function, with all its effects, before its result is
// changed. The path must be one that operation() accepts, since calling an empty Perform throws
// and the request then ends as a 500.
void Backend::next(const QString &path, std::function<Answer(QJsonObject)> change) {
    _next[path].push_back([change = std::move(change)](const Perform &perform) { return change(perform()); });
}

Backend::Answer Backend::answer(const HttpServer::Request &request) {
    // Only looks the operation up. Nothing is done until perform is called, so a queued answer can
    // still leave it out. A breach of the contract is logged even then.
    const Perform perform = operation(request);
    if (auto &waiting = _next[request.path]; !waiting.empty()) {
        // Taken out of the queue before it is called, so that it is used up even if it throws.
        const auto next = std::move(waiting.front());
        waiting.pop_front();
        return next(perform);
    }
    if (request.path == LiveChannels::PATH)
        return _live.listen(request);
    if (const auto published = _albums.answer(request))
        return *published;
    if (request.path == Adverts::PATH)
        return _adverts.answer(request);
    if (request.path == "/watch")
        return trailer(request.fields["v"]);
    if (request.path.startsWith(Facebook::PATH)) {
        // The text before the first slash counts as section 0, so "/x/12/picture" has "12" as
        // section 2 and "picture" as section 3. Only pictures of the catalogue's rivals come from
        // the cinema.
        const QString person = request.path.section('/', 2, 2);
        const Rival *const shown =
            request.path.section('/', 3, 3) == "picture" ? catalogue.atFacebook(person) : nullptr;
        return shown ? _cinema.answer("/pictures/players/" + shown->id + ".jpg") : _facebook.answer(request);
    }
    if (request.path.startsWith("/store/"))
        return store(request);
    if (perform) {
        const QJsonObject done = perform();
        // The game server says nothing where there is nothing to tell. Of a message that would mean that it may not go.
        const bool mayBeSilent = request.path.startsWith("/game/") && request.path != "/game/chat/";
        // POST /game/user/verify-email/ yields an empty object and so sends an empty body. A GET,
        // the platform and the chat send the empty object itself.
        return done.isEmpty() && request.method == "POST" && mayBeSilent ? Answer("") : done;
    }
    // Also reached by game and platform requests for which operation() found nothing. The cinema
    // has the last word on any path that the site lacks.
    const auto found = SITE.find(request.path);
    return found != SITE.end() ? page(found->second) : _cinema.answer(request.path);
}

Backend::Answer Backend::trailer(const QString &id) const {
    const Film *const film = catalogue.film(id);
    if (!film)
        return Answer("", 404);
    return page("trailer.html", {{"{id}", id},
                                 {"{title}", film->title},
                                 {"{director}", film->director},
                                 {"{actors}", film->actors.join(", ")},
                                 {"{year}", QString::number(film->year)}});
}

Backend::Answer Backend::store(const HttpServer::Request &request) {
    const QString app = request.path.section('/', -1);
    // The title is "field-title" if sent, else "q", else the last part of the path: "/store/abc"
    // without fields shows "abc".
    return page("store.html", {{"{title}", request.fields.value("field-title", request.fields.value("q", app))}});
}

Backend::Perform Backend::operation(const HttpServer::Request &request) {
    if (request.path == "/version/")
        return [this] { return version(); };
    const bool isGame = request.path.startsWith("/game/");
    QString path = request.path;
    if (!isGame && !path.startsWith("/platform/api/"))
        return {};
    path.remove(isGame ? "/game/" : "/platform/api");

    // Records are named by numbers between the words of a path.
    static const QRegularExpression number("/(\\d[^/]*)/");
    const QString id = number.match(path).captured(1);
    const QString name = request.method + ' ' + path.replace(number, "/*/");
    if (const QString breach = _contract.breach(name, request.fields.keys()); !breach.isEmpty()) {
        Log().error("A request breaks the contract", name + ": " + breach);
        return {};
    }
    const Operations &operations = isGame ? _game : _platform;
    const auto found = operations.find(name);
    if (found == operations.end())
        return {};

    // Holds the request by reference, so it must be called while the request still exists, as
    // answer() does. Catching up first shows the operation the present state, and catching up
    // again lets the rivals react to it before everything is saved.
    const Perform perform = [=, this, &request]() -> QJsonObject {
        _rivals.catchUp();
        QJsonObject answer;
        try {
            answer = found->second(Call(request, isGame ? Call::Game : Call::Platform, state, id));
        } catch (const Refusal &refusal) {
            // A refusal is an ordinary answer with an error code in it, so the state is saved and
            // onlyOnce() remembers it too.
            answer = refusal.more;
            answer["error"] = refusal.code;
        }
        _rivals.catchUp();
        state.save();
        return answer;
    };
    // Two paths count as changing whatever their method is. Platform requests are done anew each
    // time.
    const bool changes = isGame && (request.method == "POST" || path == "quiz/get/" || path == "user/data/");
    return changes ? Perform([=, this, &request] { return onlyOnce(request, perform); }) : perform;
}

QJsonObject Backend::onlyOnce(const HttpServer::Request &request, const Perform &perform) {
    constexpr size_t REMEMBERED = 100;
    // By the time at which the player first sent it. The rest may have changed, as the token does with a log-in.
    const auto done = std::ranges::find_if(_done, [&](const Done &one) {
        return one.request.path == request.path && one.request.fields["v"] == request.fields["v"] &&
               one.request.fields["userId"] == request.fields["userId"];
    });
    if (done != _done.end())
        return done->answer;
    // If perform() throws, nothing is remembered and the same request is tried afresh. Beyond 100
    // entries the oldest is dropped.
    _done.push_back({request, perform()});
    if (_done.size() > REMEMBERED)
        _done.pop_front();
    return _done.back().answer;
}

// With onlyPage set, the list of pages shrinks to that one. It keeps its listed details, or has
// just its id if it isn't listed, and both periods become 1.
QJsonObject Backend::version() const {
    QJsonObject version = catalogue.rules.object("version").all();
    version["serverUrl"] = server.url("/game/").toString();
    if (!onlyPage.isEmpty()) {
        QJsonObject page{{"id", onlyPage}};
        for (const QJsonValue &each : version.value("interstitials").toArray())
            if (each["id"] == onlyPage)
                page = each.toObject();
        for (const char *period : {"period", "periodVip"})
            page[period] = 1;
        version["interstitials"] = QJsonArray{page};
    }
    return version;
}

} // namespace backend
