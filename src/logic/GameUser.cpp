/*
 * Keeps a player's data in step between the server's answers, the player's own file and a second
 * file of choices sorted by player id. One table of fields drives both directions:
 * createFromObject reads through it and stored() writes through it. Cash, powerups, genres and the
 * token stand outside the table and are read by hand after it. Results that the server has not
 * received yet count towards cash and best score, so whatever changes them calls setCash again to
 * refresh the amount shown, then stores the player.
 */
#include "logic/GameUser.h"

#include "logic/GameConfig.h"
#include "logic/Logger.h"
#include "logic/values/PlayerNumbers.h"
#include "platform/device/DeviceFacts.h"
#include "platform/files/StorageManager.h"

// Choices of which the server does not know, by player, which quizzes have been asked for, and untold news.
static constexpr auto CHOICES_URI = "choices.file";
// These are stored keys, as fields() spells them, because keepChoices looks them up in what
// stored() returns. A key that no field has would lose its choice without a word.
static constexpr const char *CHOICES[]{"language",
                                       "soundsFX",
                                       "opponentAnswerShown",
                                       "showChatConfirmationPowerUp",
                                       "shouldPostOGActions",
                                       "fbPostSettingsForMsg",
                                       "startedQuizes",
                                       "removedAnswers",
                                       "unsentResults",
                                       "askedQuizes",
                                       "untoldNews"};

// One row of the table. The key is handed to `read` at each call, so the same function serves an
// answer and a file that name the value differently.
struct GameUser::Field {
    QString serverKey, storedKey; // null: not sent, not kept
    std::function<void(GameUser &, const JsonReader &, const QString &key)> read;
    std::function<QJsonValue(const GameUser &)> value;
};

// Captures the pointer to the member, not a user, so one row works for whichever player is passed
// in.
template <class T> GameUser::Field GameUser::field(T GameUser::*member, const char *serverKey, const char *storedKey) {
    return {serverKey, storedKey,
            [member](GameUser &user, const JsonReader &json, const QString &key) { json.update(user.*member, key); },
            [member](const GameUser &user) { return QJsonValue(user.*member); }};
}

// Built once, at the first call. A value without a stored key, such as zipCode or cents, is not
// written to a file and has to come from the server again.
const std::vector<GameUser::Field> &GameUser::fields() {
    static const std::vector<Field> FIELDS{
        field(&GameUser::id, "id", "id"),
        field(&GameUser::login, "login", "login"),
        field(&GameUser::email, "email", "email"),
        field(&GameUser::facebookId, "fuid", "fuid"),
        field(&GameUser::passwordhash, "passwordhash"),
        field(&GameUser::firstName, "firstName", "firstName"),
        field(&GameUser::lastName, "lastName", "lastName"),
        field(&GameUser::gender, "gender", "gender"),
        field(&GameUser::age, "age", "age"),
        field(&GameUser::zipCode, "zipcode"),
        field(&GameUser::creationTimestamp, "created", "creationTimestamp"),
        field(&GameUser::cents, "cents"),
        field(&GameUser::flags, "flags", "flags"),
        field(&GameUser::language, "language", "language"),
        field(&GameUser::soundsFX, "soundsFX", "soundsFX"),
        field(&GameUser::opponentAnswerShown, "opponentAnswerShown", "opponentAnswerShown"),
        field(&GameUser::showChatConfirmationPowerUp, "showChatConfirmationPowerUp", "showChatConfirmationPowerUp"),
        field(&GameUser::shouldPostOGAction, "shouldPostOGActions", "shouldPostOGActions"),
        field(&GameUser::pushNotifEnabled, "pushEnabled", "pushEnabled"),
        field(&GameUser::chatFiltered, "chatFiltered", "chatFiltered"),
        field(&GameUser::userLocationShown, "locationShown", "locationShown"),
        field(&GameUser::userOnlineStatusShown, nullptr, "onlineStatusShown"),
        field(&GameUser::fbPostSettingsForMsg, "fbPostSettingsForMsg", "fbPostSettingsForMsg"),
        field(&GameUser::tutorialTurnCount, "tutoCount", "tutoCount"),
        field(&GameUser::lastSeenNewReleaseIds, "lastSeenNewReleaseIds", "lastSeenNewReleaseIds"),
        field(&GameUser::albumId, "albumId"),
        field(&GameUser::lastDailyTrackingTimestamp, "lastDailyTrackingTimestamp", "lastDailyTrackingTimestamp"),
        field(&GameUser::lastDailyRequestSuggestedCadenzoFriends, nullptr, "lastDailyRequestSuggestedCadenzoFriends"),
        field(&GameUser::_startedQuizes, "startedQuizes", "startedQuizes"),
        field(&GameUser::removedAnswers, nullptr, "removedAnswers"),
        field(&GameUser::unsentResults, nullptr, "unsentResults"),
        field(&GameUser::askedQuizes, nullptr, "askedQuizes"),
        field(&GameUser::untoldNews, nullptr, "untoldNews"),
    };
    return FIELDS;
}

// All three keys must be sent, but only the id must also hold text.
bool GameUser::isPlayer(const JsonReader &json) {
    for (const char *required : {"id", "login", "email"}) {
        if (json.isSent(required))
            continue;
        Logger::error("CreateUser", QString("No user %1 found").arg(required));
        return false;
    }
    return !json.text("id").isEmpty();
}

// Refuses an object that is no player before it changes anything, so the user stays as it was.
bool GameUser::createFromObject(const JsonReader &json) {
    if (!isPlayer(json))
        return false;
    // The server's name wins where it is sent, else the stored one is tried: creationTimestamp
    // comes from "created" in an answer and from "creationTimestamp" in the file.
    for (const Field &field : fields())
        field.read(*this, json, json.isSent(field.serverKey) ? field.serverKey : field.storedKey);
    if (const QString token = json.text("token"); !token.isEmpty())
        serverToken = token;
    // The server states the opposite, so true here means not shown. It comes after the table and
    // thus overrides a stored "onlineStatusShown".
    if (json.isSent("shouldRemainOffline"))
        userOnlineStatusShown = !json.flag("shouldRemainOffline");
    // An array replaces the whole list, even when it is empty. Without one the genres stay.
    if (json.value("playlists").isArray()) {
        _genres.clear();
        for (const JsonReader &playlist : json.objects("playlists"))
            _genres.push_back(std::make_shared<Genre>(playlist));
        GenreCountUIManager::set(int(_genres.size()));
    }
    // Must follow the table, since the amount shown includes the coins of unsentResults, which are
    // read there.
    setCash(json.int32("cash"));
    setPowerups(json.int32("powerups"));
    if (json.isSent("bestWeeklyScore")) {
        int best = json.int32("bestWeeklyScore");
        // The server cannot know of unsent scores yet: with 500 from it and 650 still waiting, 650
        // is the best.
        for (const QJsonValue &result : unsentResults)
            best = std::max(best, result["score"].toInt());
        setBestWeeklyScore(best);
    }
    return true;
}

void GameUser::updateWithObject(const JsonReader &json) {
    if (createFromObject(json))
        storeLocally();
}

// Without an id or login in the file there is simply no player, and isPlayer does not get to log
// an error.
std::shared_ptr<GameUser> GameUser::getStoredUser() {
    const JsonReader stored(StorageManager::instance().loadObject(FILE_URI).toJsonObject());
    if (!stored.has("id") || !stored.has("login"))
        return nullptr;
    const auto user = std::make_shared<GameUser>();
    return user->createFromObject(stored) ? user : nullptr;
}

// Gives a user with nothing but the kept choices, or the defaults if there are none. It reads the
// fields directly because createFromObject would refuse an object without an id.
std::shared_ptr<GameUser> GameUser::withChoicesOf(const QString &id) {
    const auto user = std::make_shared<GameUser>();
    const JsonReader choices = JsonReader(StorageManager::instance().loadObject(CHOICES_URI).toJsonObject()).object(id);
    for (const Field &field : fields())
        field.read(*user, choices, field.storedKey);
    return user;
}

// Needs the id, under which the choices are filed. The whole file is read first so that the
// entries of other players survive the writing.
void GameUser::keepChoices() const {
    StorageManager &storage = StorageManager::instance();
    QJsonObject players = storage.loadObject(CHOICES_URI).toJsonObject(), own;
    const QJsonObject all = stored();
    for (const char *const key : CHOICES)
        own[key] = all.value(key);
    players[id] = own;
    storage.storeObject(CHOICES_URI, players);
}

QJsonObject GameUser::stored() const {
    QJsonObject object;
    for (const Field &field : fields())
        if (!field.storedKey.isNull())
            object[field.storedKey] = field.value(*this);
    return object;
}

void GameUser::storeLocally() const {
    StorageManager::instance().storeObject(FILE_URI, stored());
}

void GameUser::removeLocally() {
    if (!StorageManager::instance().remove(FILE_URI))
        Logger::error("The player's file could not be removed");
}

// The server's coins plus those of unsent results: 100 and a waiting result of 20 give 120.
int GameUser::cash() const {
    int coins = _cash;
    for (const QJsonValue &result : unsentResults)
        coins += result["coins"].toInt();
    return coins;
}

// Takes the amount without unsent coins. Passing cash() instead would count them twice, 140 in
// place of 120.
void GameUser::setCash(int coins) {
    _cash = coins;
    CashAmountUIManager::set(cash());
}

void GameUser::setPowerups(int count) {
    PowerUpUIManager::set(_powerups = count);
}

// Counts down in memory and on display only; the count is not part of the player's file.
bool GameUser::usePowerUp() {
    if (_powerups <= 0)
        return false;
    setPowerups(_powerups - 1);
    return true;
}

void GameUser::setBestWeeklyScore(int score) {
    BestWeeklyScoreUIManager::set(_bestWeeklyScore = score);
}

std::shared_ptr<Genre> GameUser::getGenreById(const QString &genreId) const {
    const auto found = std::ranges::find(_genres, genreId, &Genre::id);
    return found == _genres.end() ? nullptr : *found;
}

void GameUser::addGenre(const std::shared_ptr<Genre> &genre) {
    // Set before the check, so the caller's object is marked as owned even if the list already
    // holds another with this id.
    genre->isOwned = true;
    if (isOwningGenreId(genre->id)) // a refresh was faster
        return;
    _genres.push_back(genre);
    GenreCountUIManager::set(int(_genres.size()));
}

void GameUser::setQuizProgressWith(const QString &opponentId, const QJsonArray &answers) {
    _startedQuizes[opponentId] = answers;
    storeLocally();
}

// Kept by opponent: a second result against the same one replaces the first.
void GameUser::keepResult(const QJsonObject &result) {
    unsentResults[result["opponentId"].toString()] = result;
    // _cash itself does not change; this shows the new sum with the coins of the result.
    setCash(_cash);
    storeLocally();
}

void GameUser::clearQuizProgressWith(const QString &opponentId) {
    bool wasKept = false;
    // `|=` lets take() run on all four objects. A short-circuiting `||` would stop at the first
    // hit and leave the rest behind.
    for (QJsonObject *const kept : {&_startedQuizes, &removedAnswers, &unsentResults, &askedQuizes})
        wasKept |= !kept->take(opponentId).isUndefined();
    if (!wasKept)
        return;
    // The coins of a dropped result leave cash() too, so the display must follow.
    setCash(_cash);
    storeLocally();
}

// Judges by the first answer alone: without "createdAt" in it, everything kept for this opponent
// goes. Where no answers are kept, nothing is touched.
void GameUser::clearUnnamedQuizProgressWith(const QString &opponentId) {
    const QJsonArray answers = getQuizProgressWith(opponentId);
    if (!answers.isEmpty() && !answers.first().toObject().contains("createdAt"))
        clearQuizProgressWith(opponentId);
}

void GameUser::setPostOnFbWallForOpponentId(bool value, const QString &opponentId) {
    fbPostSettingsForMsg[opponentId] = value;
    storeLocally();
}

QString GameUser::getOpenGraphUrlFromFbId(const QString &facebookId) {
    return GameConfig::OPEN_GRAPH_OBJECT_DIRECTORY_URL + "profile/" + facebookId + '/';
}

// Compares the whole name, not just the language: fr-FR stays, pt-PT becomes en-GB, and fr-CA, in
// neither list, becomes en-US.
QString GameUser::getUserCurrentRegion() {
    static const QStringList SUPPORTED_REGIONS{"en-US", "fr-FR", "en-GB", "de-DE", "it-IT", "es-ES", "pt-BR",
                                               "ja-JP", "sv-SE", "nb-NO", "es-MX", "es-AR", "en-AU"};
    static const QStringList EUROPE_REGIONS{"cs-CZ", "da-DK", "nl-NL", "fi-FI", "hu-HU", "pl-PL", "pt-PT"};
    const QString region = DeviceFacts::instance().localeName();
    return SUPPORTED_REGIONS.contains(region) ? region : EUROPE_REGIONS.contains(region) ? "en-GB" : "en-US";
}
