#pragma once
#include "logic/server/IServerCallHost.h"
#include "platform/data/JsonReader.h"
#include "platform/net/HttpRequest.h"
#include "platform/time/Timer.h"

// The one client of the game server. A version check tells where the server is; requests made before wait for it.
//
// Each area of operations has its file in `calls/`, and is a group here.
//
// `Done` receives the answer, also a refusal, which holds an `error`. An empty answer means that all went well, and
// reads as an empty object; where nothing goes on without an answer, it counts as none.
// `Failed` runs when no answer came, before the player is told. They are told only if the screen that has asked still
// waits; else it is logged, as for requests that nobody waits for.
class ServerCallManager {
public:
    using Done = std::function<void(const JsonReader &)>;
    using Failed = std::function<void()>;
    struct Version {
        bool isRight;
        JsonReader answer;
    };
    using Checked = std::function<void(const Version &)>;

    explicit ServerCallManager(IServerCallHost &host);

    void checkVersion(Checked checked);
    bool hasInternetConnection() const;
    // Whether what the server tells of the player may have changed since the count of changes was taken: an answer that
    // was under way meanwhile may come from before.
    int changes() const { return _changesBegun + _changesEnded; }
    bool hasChangedSince(int changes) const { return isChanging() || changes != this->changes(); }
    // In the answer to a change that went out at that count, beside the begin and the end of its own.
    bool hasElseChangedSince(int changes) const { return hasChangedSince(changes + 2); }
    bool isChanging() const { return _changesBegun != _changesEnded; }
    Signal<> changesEnded; // the last one that was under way
    // A new `v`, by which the server tells a new request from one that was repeated.
    qint64 newStamp();
    // That no answer came.
    void tellPlayer() const;
    // At a log-out: what is under way still arrives, but nobody hears of it.
    void forgetPlayer();

    // Quizzes and challenges
    void getQuiz(QJsonObject request, Done done, Failed failed = {});
    void sendQuizResult(const QJsonObject &result, Done done, Failed failed);
    void deletePvpStatus(const QString &userId, const QString &opponentId, bool reportUser, Done done = {});
    void usePowerUp(const QString &userId, const QStringList &suggestedGenres = {});
    void getFeaturedPlaylist(const QString &userId, const QString &displayedRef, Done done);
    void getBestMatchesDetails(const QString &userId, Done done, Failed failed);
    void getOpponentsDetails(const QString &userId, const QStringList &opponentIds, Done done, Failed failed = {});
    void shuffleBestMatch(const QString &userId, const QString &opponentId, Done done, Failed failed = {});
    void activateOneTimeTrialVip(const QString &userId);
    void trackPlaybackSamples(const QJsonArray &events);

    // The account: player data and settings
    void getUserData(const QString &userId, const QString &deviceToken, const QString &refererLink, Done done,
                     Failed failed = {});
    void getOrCreateVasto(QJsonObject account, Done done, Failed failed);
    void getUserConfig(const QString &userId, Done done);
    void updateUser(const QJsonObject &changes, Done done, Failed failed = {});
    void setAdvancedSettings(const QJsonObject &settings, Done done = {}, Failed failed = {});
    void getUserFlags(const QString &userId, Done done = {});
    void setUserFlags(const QString &userId, const QStringList &flags, Done done = {});
    void deleteUserFlags(const QString &userId, const QStringList &flags, Done done = {});
    void updatePassword(const QJsonObject &password, Done done, Failed failed = {});
    void resetPassword(const QString &email, const QString &locale, Done done, Failed failed = {});
    void validateEmail(const QString &userId, const QString &email, const QString &locale, Done done,
                       Failed failed = {});
    void validateEmailAgain(const QString &email, const QString &locale, Done done, Failed failed = {});

    // The shop and its playlists
    void getGenreList(const QString &userId, const QString &locale, Done done, Failed failed = {});
    void getPlaylistInfo(const QString &userId, const QString &playlistId, Done done, Failed failed = {});
    void getNextSongsInfo(const QString &userId, const QString &playlistId, int page, Done done, Failed failed = {});
    void purchaseGenre(const QJsonObject &order, Done done, Failed failed = {});
    void checkAndAllowFreePlaylist(const QJsonObject &claim, Done done, Failed failed = {});
    void getPowerUpsList(Done done, Failed failed = {});
    void purchasePowerUp(const QJsonObject &order, Done done, Failed failed = {});

    // People
    void getProfileDetails(const QString &userId, const QString &profileId, const QString &profileFbId, Done done,
                           Failed failed = {});
    void getOpponentProfileDetailsList(const QString &userId, const QString &profileId, Done done);
    void fetchAdditionalSongDetails(const QString &userId, const QString &profileId, int page, Done done,
                                    Failed failed = {});
    void reportProfile(const QString &userId, const QString &fbId, Done done = {}, Failed failed = {});
    void getAchievementsProgress(const QString &userId, Done done, Failed failed = {});
    void getLikedObjects(const QStringList &users, const QStringList &movies, Done done, Failed failed);
    using Ended = std::function<void()>; // with an answer or without
    void like(const QStringList &movies, const QString &userId, Ended ended = {});
    void unlike(const QStringList &movies, const QString &userId, Ended ended = {});
    void saveAlbumId(const QString &userId, const QString &albumId);
    // Which friends to show first.
    void getDisplayedFriends(const QString &userId, const QStringList &playingFriendIds, Done done, Failed failed);

    // Films: their trailers, and where they are shown
    void processYouTubePermalink(const QString &userId, const QString &movieId, Done done);
    void fetchFandango(const QString &userId, int zipcode, Done done, Failed failed);

    // Chat
    void getLatestChatMessages(const QString &userId, const QString &opponentId, Done done, Failed failed = {});
    void sendMessage(const QJsonObject &message, Done done, Failed failed = {});
    void getStats(const QString &userId, const QString &opponentId, Done done, Failed failed = {});
    void nudgeUser(const QString &userId, const QString &opponentId, const QString &messageId = {}, Done done = {},
                   Failed failed = {});

    // Interstitials
    void getAdvertisedPlaylists(const QString &userId, Done done, Failed failed = {});
    void getNewPlaylists(const QString &userId, Done done, Failed failed = {});
    void logFeaturedPlaylistEvent(const QString &ref, const QString &type);
    void sendRateFeedback(const QString &userId, const QString &feedback, int rate);
    void sendMobileVersionEmail(const QString &userId, const QString &email, Done done);
    void sendMobileVersionText(const QString &userId, const QString &phoneNumber, Done done);
    void trackCampaignClick(int clicks, const QString &campaignId);

private:
    enum class OnFailure { TellPlayer, CallerTells, Log };
    struct Request {
        HttpRequest::Method method;
        QString path; // beneath the server's address, or a whole address
        QJsonObject parameters = {};
        Done done = {};
        Failed failed = {};
        OnFailure onFailure = OnFailure::TellPlayer;
        bool isAnswerNeeded = false; // an empty one is a failure
        QJsonObject ifEmpty = {};    // else what it stands for, as does `null`
        bool isOfPlayer = false;     // nobody else hears of the answer
        bool isPing = false;
        bool isChange = false; // of what `getUserData` brings
        int screen = 0;        // the one that has asked
    };
    struct Waiting {
        Checked checked;
        bool isOfPlayer;
    };
    struct UnderWay {
        SlotPtr answer;
        bool isOfPlayer;
    };

    void get(const QString &path, const QJsonObject &parameters, Done done, Failed failed = {},
             OnFailure onFailure = OnFailure::TellPlayer);
    void post(const QString &path, const QJsonObject &parameters, Done done, Failed failed = {},
              OnFailure onFailure = OnFailure::TellPlayer);
    // The same where nobody waits for the answer.
    void tell(const QString &path, const QJsonObject &parameters, Ended ended = {});
    // The same for what changes the coins, playlists, settings or challenges of the player.
    void change(const QString &path, const QJsonObject &parameters, Done done, Failed failed = {},
                OnFailure onFailure = OnFailure::TellPlayer);
    // The same as the first two where the caller can't go on without an answer.
    void ask(HttpRequest::Method method, const QString &path, const QJsonObject &parameters, Done done, Failed failed,
             OnFailure onFailure = OnFailure::TellPlayer);
    void call(Request request);
    void send(const Request &request);
    void finish(const Request &request, const HttpAnswer &answer);
    void handOver(const Request &request, const HttpAnswer &answer);
    void onVersionChecked(const JsonReader &answer);
    void ping();

    IServerCallHost &_host;
    QString _serverUrl;
    bool _checkingVersion = false;
    int _changesBegun = 0, _changesEnded = 0;
    qint64 _lastSent = 0; // in milliseconds since 1970
    std::vector<Waiting> _waiting;
    std::vector<UnderWay> _underWay;
    Timer _pingTimer{30'000, 13};
};
