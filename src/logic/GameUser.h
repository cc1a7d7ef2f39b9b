#pragma once
#include "logic/records/Genre.h"

#include <QJsonArray>

// The signed-in player, as the game server knows them. Part of it is kept on the device, so that the game starts with
// a player before the server has answered. Who changes a field that shall last calls `storeLocally`.
class GameUser {
public:
    static constexpr auto FILE_URI = "myobject72.file";

    // The one kept on the device, or none.
    static std::shared_ptr<GameUser> getStoredUser();
    // A new record for somebody who signs in, with what only this device knows of them: their choices, and which coins
    // it has added.
    static std::shared_ptr<GameUser> withChoicesOf(const QString &id);
    // For the next time that this player signs in, before the record goes.
    void keepChoices() const;

    // Whether this describes a player: with an id, a login and an e-mail address, which may be null.
    static bool isPlayer(const JsonReader &json);
    // Takes in what the server or the file knows; what they leave out stays as it was. If it describes no player, that
    // gives false, and nothing changes.
    bool createFromObject(const JsonReader &json);
    // The same, kept on the device.
    void updateWithObject(const JsonReader &json);
    void storeLocally() const;
    static void removeLocally();

    QString id, login, email, facebookId;
    QString serverToken, passwordhash; // never kept on the device
    QString firstName, lastName, gender;
    int age = 0, zipCode = 0;
    double creationTimestamp = 0; // seconds since 1970, 0 when unknown
    int cents = 0;                // of money spent
    bool hasSpentAtLeastOneCent() const { return cents > 0; }
    QJsonObject flags; // set by the server and by the game, under their names
    int getFlagValue(const QString &name) const { return loose::int32(flags[name]); }
    QJsonArray devices;
    QString thirdPartyId;
    QJsonObject currencyPref;

    // The player's choices
    QString language; // empty until one is chosen
    bool soundsFX = true, opponentAnswerShown = true, showChatConfirmationPowerUp = true;
    bool shouldPostOGAction = true; // what is played, in the social network
    bool pushNotifEnabled = true, chatFiltered = false, userLocationShown = true, userOnlineStatusShown = true;
    bool localDiscoveryEnabled = true;
    QJsonObject fbPostSettingsForMsg; // by opponent: whether messages also go on their wall
    void setPostOnFbWallForOpponentId(bool value, const QString &opponentId);

    // What has happened so far
    int tutorialTurnCount = 0;
    int numberOfFreePlaylistsAvailable = 0;
    QString lastSeenNewReleaseIds, albumId;
    QJsonObject untoldNews;                // that the server tells only once: the end of the week, and presents
    qint64 lastDailyTrackingTimestamp = 0; // seconds since 1970
    qint64 lastDailyRequestSuggestedCadenzoFriends = 0; // milliseconds since 1970

    // Displays follow these, see `logic/values/PlayerNumbers.h`.
    // The coins: those that the server knows of, and those of results that have yet to reach it.
    int cash() const;
    int cashAtServer() const { return _cash; }
    void setCash(int coins);
    void earn(int coins) { setCash(_cash + coins); }
    int powerups() const { return _powerups; }
    void setPowerups(int count);
    // False when there is none left.
    [[nodiscard]] bool usePowerUp();
    int getBestWeeklyScore() const { return _bestWeeklyScore; }
    void setBestWeeklyScore(int score);

    const std::vector<std::shared_ptr<Genre>> &getGenres() const { return _genres; }
    std::shared_ptr<Genre> getGenreById(const QString &genreId) const;
    bool isOwningGenreId(const QString &genreId) const { return getGenreById(genreId) != nullptr; }
    void addGenre(const std::shared_ptr<Genre> &genre);

    // The answers to an opponent's quiz that have not reached the server. Their number tells which question is next.
    QJsonArray getQuizProgressWith(const QString &opponentId) const { return _startedQuizes[opponentId].toArray(); }
    void setQuizProgressWith(const QString &opponentId, const QJsonArray &answers);
    // Goes with them, by opponent: what popcorn has taken off a question, and results that the player has seen.
    QJsonObject removedAnswers, unsentResults;
    void keepResult(const QJsonObject &result);
    // And whether the quiz has been asked for: the server books the coins of the one before as it is the first time.
    QJsonObject askedQuizes;
    void clearQuizProgressWith(const QString &opponentId);
    // Answers that older versions of the game kept don't name their quiz, so they would count for a new one. All others
    // may still be needed: they find their quiz when their result has not got through.
    void clearUnnamedQuizProgressWith(const QString &opponentId);

    // The page of a player, as the social network reads it.
    static QString getOpenGraphUrlFromFbId(const QString &facebookId);
    // Whose playlists the shop offers first.
    static QString getUserCurrentRegion();

private:
    struct Field;
    template <class T> static Field field(T GameUser::*member, const char *serverKey, const char *storedKey = nullptr);
    static const std::vector<Field> &fields();
    QJsonObject stored() const;

    int _cash = 0, _powerups = 0, _bestWeeklyScore = 0;
    std::vector<std::shared_ptr<Genre>> _genres;
    QJsonObject _startedQuizes;
};
