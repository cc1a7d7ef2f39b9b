/*
 * Builds the texts, mails and Facebook posts with which the player tells others of the game, a
 * film or a result. Texts come from TranslationManager and get their placeholders filled by
 * message; mails leave as mailto addresses through AddressGate. Wall posts pass through
 * postOnFacebook, which prepares the picture, and Open Graph actions are sent only with a Facebook
 * login. Requests that report their own failures note the screen number first, so that tellFailure
 * can choose between a popup and a line in the log. Likes are handed on to LikeManager.
 */
#include "logic/controller/ShareController.h"

#include "logic/controller/FacebookController.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/GameConfig.h"
#include "logic/GameConstants.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/publicAddress.h"
#include "logic/records/Genre.h"
#include "logic/records/MasteryManager.h"
#include "logic/screens/IPeopleScreens.h"
#include "logic/screens/ISharingScreens.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/Random.h"
#include "platform/data/replaceFirst.h"
#include "platform/device/AddressGate.h"
#include "platform/device/DeviceFacts.h"
#include "platform/net/Form.h"

#include <QRegularExpression>

namespace {

// The text of this key with its placeholders filled in.
QString message(const QString &key, std::initializer_list<std::pair<const char *, QString>> values) {
    QString text = TranslationManager::getEmailText(key);
    // Pairs are applied in the order given, one replacement for each, so a text that has the same
    // placeholder twice needs two pairs.
    for (const auto &[placeholder, value] : values)
        text = replaceFirst(text, placeholder, value);
    return text;
}

// "@AnnaBell, @CarlDunn", as people are called there.
QString handles(QString names) {
    // All separators become line breaks first, so a single split does the rest: "Ann Lee feat. Bo
    // Ray" becomes two lines and then "@AnnLee, @BoRay". The spaces around a separator keep names
    // such as "Brandy" whole. A comma does not separate people.
    for (const char *separator : {" & ", " and ", " feat ", " ft. ", " feat. "})
        names.replace(separator, "\n");
    QStringList people = names.split('\n');
    for (QString &person : people)
        person = '@' + person.remove(' ');
    return people.join(", ");
}

// Values are escaped before they go into the page, so a title with "<" or "&" shows as text. The
// one call of arg fills all places in a single pass, so a "%1" inside a title is left as it is.
// The address fills three places: both links and the visible text.
QString mailPage(const Movie &movie) {
    static const QString PAGE =
        R"(<html><head><meta http-equiv="content-type" content="text/html; charset=utf-8"></head><body dir="auto"><div>)"
        R"(<br/><a href="%1"><img src="%2" align="left" style="margin:10px;border:0;"/></a>)"
        R"(<p><b>%3 (%4)</b><br/>%5<br/><a href="%1">%1</a></p></div></body></html>)";
    // In the body, escaping comes before the line breaks are turned into tags; the other way
    // round, the reader would see "<br/>" as text.
    return PAGE.arg(GameConstants::SHARE_ROOT_URL.value().toHtmlEscaped(), movie.getPictureUrl().toHtmlEscaped(),
                    movie.title.toHtmlEscaped(), QString::number(movie.year),
                    message("SHARE_MOVIE_EMAIL_HTML_BODY", {}).toHtmlEscaped().replace("\n", "<br/>"));
}

// Subject and body are encoded because a "&" or "?" in them would otherwise end the field early;
// the "@" of the recipient is put back. The three values must go into one call of arg: with
// chained calls, an encoded "%20" from an earlier value would be taken for a place to fill.
void openMail(const QString &recipient, const QString &subject, const QString &body) {
    AddressGate::instance().open(
        QString("mailto:%1?subject=%2&body=%3")
            .arg(encodeComponent(recipient).replace("%40", "@"), encodeComponent(subject), encodeComponent(body)));
}

} // namespace

void ShareController::showInviteFriendPopUp() {
    _game.peopleScreens.showInviteFriendPopUp();
}

void ShareController::sendShareInfoEmail(const QString &email) {
    _game.trackerManager->logEvent(AnalyticsConstants::INVITE_FRIEND_EMAIL_EVENT);
    openMail(email, TranslationManager::getText("INVITE_FRIEND_TRIVELLA_EMAIL_SUBJECT"),
             message("INVITE_FRIEND_TRIVELLA_EMAIL_BODY", {{"{username}", _game.sessionController->getUsername()},
                                                           {"{defaultLink}", GameConstants::SHARE_ROOT_URL}}));
}

QString ShareController::getShareInfoTwitterMessage() const {
    // Either text may come up, about equally often if next is even between 0 and 1, so both must
    // work with the same two placeholders.
    return message(
        Random::next() < 0.5 ? "TWITTER_SHARE_MESSAGE_0" : "TWITTER_SHARE_MESSAGE_1",
        {{"{username}", _game.sessionController->getUsername()}, {"{link}", GameConstants::SHARE_TO_RIGHT_STORE}});
}

QString ShareController::getShareInfoTextMessage() const {
    return message("SHARE_TEXT_MESSAGE",
                   {{"{username}", _game.sessionController->getUsername()}, {"{link}", GameConstants::SHARE_ROOT_URL}});
}

void ShareController::inviteFriendsFromFacebook(const QStringList &facebookIds,
                                                std::function<void(const QJsonObject &)> callback) {
    // The screen number is captured when the invitation starts, and compared when its outcome
    // arrives.
    _game.facebookInterface->inviteFriends(TranslationManager::getText("FACEBOOK_INVITE_MESSAGE"), facebookIds)
        .onResult(_game.ofPlayer.guard(
            [this, screen = _game.screenNumber(), callback = std::move(callback)](const Either<QJsonObject> &outcome) {
                const bool isAwaited = screen == _game.screenNumber(); // before the outcome leads elsewhere
                const bool isCancelled = outcome.getLeft().type() == LumoSdkErrors::CANCELLED_BY_USER;
                // The callback may be empty. It hears of a cancelled invitation as {"cancel":
                // true} and runs before any failure is told.
                if (callback)
                    callback(isCancelled ? QJsonObject{{"cancel", true}} : outcome.getRight());
                if (outcome.isLeft())
                    tellFailure(outcome.getLeft(), isAwaited);
            }));
}

// The order of the checks matters: a player who cancelled hears nothing, whether waiting or not; a
// failure that came too late is just logged; what remains gets a popup, with the offer to sign in
// where Facebook is supported but has no login.
void ShareController::tellFailure(const ServerError &error, bool isAwaited, const QString &type) {
    if (error.type() == LumoSdkErrors::CANCELLED_BY_USER)
        return;
    if (!isAwaited)
        return Logger::warn("Facebook Error", error.type());
    if (_game.facebookInterface->isFacebookSupported() && !_game.facebookInterface->isLogIn())
        _game.sharingScreens.showNotSignedWithFBPopUp(type);
    else
        _game.facebookController->showFacebookError();
}

// Shows no failure itself, unlike inviteFriendsFromFacebook: the caller gets the future and must
// deal with both outcomes.
Future<QJsonObject> ShareController::inviteFriendFromFacebook(const QString &facebookId) {
    return _game.facebookInterface->inviteFriends(TranslationManager::getText("FACEBOOK_INVITE_MESSAGE"), {facebookId});
}

// The post is taken by value, so changing its picture does not touch the caller's. Wall posts made
// in this class come through here, and so should new ones, or their picture skips publicAddress.
Future<QJsonObject> ShareController::postOnFacebook(IFacebook::WallPost post) {
    post.picture = publicAddress(post.picture);
    return _game.facebookInterface->post(post);
}

Future<QJsonObject> ShareController::postFirstQuizOnFacebookFriendWall(const QString &playlist,
                                                                       const QString &playlistPicture,
                                                                       const QString &facebookId) {
    // Stands in when the playlist has no picture of its own.
    const QString usualPicture = GameConstants::IMAGE_CDN_ROOT_PATH.value() + "facebook/fb_challenge.png";
    // Designated initialisers must follow the order in which WallPost declares its fields; C++
    // rejects any other order.
    return postOnFacebook({.name = message("FIRST_CHALLENGE_TRIVELLA_WALLPOST_TITLE", {{"{playlist}", playlist}}),
                           .picture = playlistPicture.isEmpty() ? usualPicture : playlistPicture,
                           .link = GameConfig::FACEBOOK_APP_PAGE_URL,
                           .caption = TranslationManager::getText("INVITE_FRIEND_TRIVELLA_FACEBOOK_SUBJECT"),
                           .description = TranslationManager::getText("FIRST_CHALLENGE_TRIVELLA_WALLPOST_DESCRIPTION"),
                           .to = facebookId});
}

Future<QJsonObject> ShareController::shareMovieOnFacebook(const Movie &movie, const QString &friendFacebookId) {
    return postOnFacebook({.name = movie.title,
                           .picture = movie.getPictureUrl(true),
                           .link = movie.getOpenGraphUrl(),
                           .caption = "  ", // else the network puts the address there
                           .description = TranslationManager::getText("TRIVELLA_FACEBOOK_POST_MESSAGE"),
                           .to = friendFacebookId})
        .onError(_game.ofPlayer.guard([this, screen = _game.screenNumber()](const ServerError &error) {
            tellFailure(error, screen == _game.screenNumber(), ISharingScreens::TYPE_SOCIAL);
        }));
}

void ShareController::sendShareMovieEmail(const Movie &movie, const QString &email) {
    _game.trackerManager->logEvent(AnalyticsConstants::SHARE_MOVIE_VIA_EMAIL_EVENT, {{"movieName", movie.title}});
    // Only iOS gets the HTML page as its mail body; elsewhere the body is plain text with the
    // film's title and director filled in.
    const bool takesPages = DeviceFacts::instance().isiOS();
    openMail(email, TranslationManager::getText("SHARE_MOVIE_EMAIL_SUBJECT"),
             takesPages
                 ? mailPage(movie)
                 : message("SHARE_MOVIE_EMAIL_BODY", {{"{title}", movie.title},
                                                      {"{director}", movie.director},
                                                      {"{defaultLink}", GameConstants::SHARE_ROOT_URL},
                                                      {"{username}", _game.sessionController->getDisplayedName()}}));
}

// Asking for the text already logs the event, so call this once for each share and not to preview
// it. The three callers use the same text and differ in the event and in how the director is
// written.
QString ShareController::movieMessage(const Movie &movie, const QString &event, const QString &director) const {
    _game.trackerManager->logEvent(event, {{"movieName", movie.title}});
    return message(
        "SHARE_TWITTER_VIDEO_TEXT",
        {{"{track}", movie.title}, {"{artist}", director}, {"{videoURL}", GameConstants::SHARE_TO_RIGHT_STORE}});
}

// The director goes in as handles here; the two methods below pass the name unchanged.
QString ShareController::getShareMovieTwitterMessage(const Movie &movie) const {
    return movieMessage(movie, AnalyticsConstants::YOUTUBE_VIDEO_TWEETED_EVENT, handles(movie.director));
}
QString ShareController::getShareMoviePinterest(const Movie &movie) const {
    return movieMessage(movie, AnalyticsConstants::MOVIE_PINNED_ON_PINTEREST_EVENT, movie.director);
}
QString ShareController::getShareMovieTextMessage(const Movie &movie) const {
    return movieMessage(movie, AnalyticsConstants::SHARE_MOVIE_VIA_SMS_EVENT, movie.director);
}

void ShareController::shareGuessSongWithOpenGraph(const Movie &movie, const QString &playlistId, int answerTime,
                                                  const QString &questionType) {
    // Needs both a Facebook login and the player's consent, the flag that
    // SettingsController::setShouldPostOGAction keeps.
    if (!_game.facebookInterface->isLogIn() || !_game.getUser()->shouldPostOGAction)
        return;
    // The divisor is a double, so the fraction survives: 2500 is sent as "2.5".
    QJsonObject guess{{"playlist", Genre::getOpenGraphUrlFromId(playlistId)},
                      {"answer_time", QString::number(answerTime / 1000.)},
                      {"rating", movie.rating}};
    // The film goes under exactly one of two keys. For "Actor" it is "contextmovie", with the
    // actor's address beside it; for "Director" likewise with the director's; any other type sends
    // it as "movie" alone.
    const bool isActor = questionType == "Actor", isDirector = questionType == "Director";
    guess[isActor || isDirector ? "contextmovie" : "movie"] = movie.getOpenGraphUrl();
    if (isActor)
        guess["actor"] = movie.getActorOpenGraphUrl();
    if (isDirector)
        guess["director"] = movie.getDirectorOpenGraphUrl();
    _game.facebookInterface->postOGAction("guess", guess);
}

// Draws the level as a row of stars, as long as the list of thresholds: with five thresholds,
// level 2 gives ★★☆☆☆. A level above the list gives only full stars, as max keeps the number of
// empty ones from going below zero. Level 0 or an empty playlist id sends nothing.
void ShareController::shareAdvancedInMasteryWithOpenGraph(const QString &playlistId, int newLevel) {
    const int levels = int(std::size(MasteryManager::LEVEL_THRESHOLD));
    if (_game.facebookInterface->isLogIn() && newLevel > 0 && !playlistId.isEmpty())
        _game.facebookInterface->postOGAction(
            "advance", {{"playlist", Genre::getOpenGraphUrlFromId(playlistId)},
                        {"stars", QString(newLevel, u'★') + QString(std::max(levels - newLevel, 0), u'☆')}});
}

void ShareController::shareBoughtPlaylistWithOpenGraph(const Genre &playlist) {
    if (_game.facebookInterface->isLogIn())
        _game.facebookInterface->postOGAction("unlock", {{"playlist", Genre::getOpenGraphUrlFromId(playlist.id)}});
}

// The winner's name comes from the caller, while the player's own is read from the session, so the
// two scores must be passed from the player's point of view: first the opponent's, then the
// player's.
QString ShareController::getDescriptionForQuizResultScreenshotOnFacebook(const QString &winner, const QString &opponent,
                                                                         int opponentScore, int userScore) const {
    return message("SCREENSHOT_QUIZ_RESULT_WIN_DESCRIPTION",
                   {{"{oppName}", opponent},
                    {"{oppScore}", QString::number(opponentScore)},
                    {"{playerScore}", QString::number(userScore)},
                    {"{playerName}", _game.sessionController->getDisplayedName()},
                    {"{winnerName}", winner}});
}

// Here the player's score comes before the opponent's, the reverse of the Facebook method above.
// Both are ints, so the compiler does not notice a swap.
QString ShareController::getDescriptionForQuizResultScreenshotOnTwitter(bool userHasWon, int userScore,
                                                                        int opponentScore,
                                                                        const QString &opponent) const {
    return message(userHasWon ? "SCREENSHOT_QUIZ_RESULT_WIN_TWITTER_TRIVELLA_TEXT"
                              : "SCREENSHOT_QUIZ_RESULT_LOST_TWITTER_TRIVELLA_TEXT",
                   {{"{playerScore}", QString::number(userScore)},
                    {"{oppScore}", QString::number(opponentScore)},
                    {"{oppName}", opponent}});
}

// The lost count is derived and not passed: 10 opponents with 7 won gives 3 lost. won must not
// exceed opponents, or the text shows a negative number.
QString ShareController::getDescriptionForWeeklyTournamentOnFb(int gamesPlayed, int opponents, int won) const {
    return message("SCREENSHOT_WEEKLY_SCORE_DESCRIPTION", {{"{numbergames}", QString::number(gamesPlayed)},
                                                           {"{numberplayers}", QString::number(opponents)},
                                                           {"{numberlost}", QString::number(opponents - won)},
                                                           {"{numberwon}", QString::number(won)}});
}

QString ShareController::getDescriptionForWeeklyTournamentOnTwitter(int gamesPlayed, int won) const {
    return message("SCREENSHOT_WEEKLY_SCORE_TRIVELA_TWITTER_TEXT",
                   {{"{numbergames}", QString::number(gamesPlayed)}, {"{numberwon}", QString::number(won)}});
}

QString ShareController::getShareHighScoreMessage(const QString &playlist) const {
    return message("SHARE_HIGHSCORE_FACEBOOK_MESSAGE",
                   {{"{username}", _game.sessionController->getDisplayedName()}, {"{playlist}", playlist}});
}

QString ShareController::getShareHighScoreTwitterMessage() const {
    static const QRegularExpression SCHEME("^https?://");
    return message("SHARE_HIGHSCORE_TWITTER_MESSAGE",
                   {{"{username}", _game.sessionController->getUsername()},
                    {"{link}", GameConstants::SHARE_TO_RIGHT_STORE.value().remove(SCHEME)}});
}

// Without a user id LikeManager is not asked, so this call brings no answer.
void ShareController::isLiked(const std::vector<std::shared_ptr<const Movie>> &movies, const QString &userId) {
    if (!userId.isEmpty())
        _likes.isLiked(movies, userId);
}

bool ShareController::userLikePage(const QString &pageId) const {
    return _game.facebookInterface->isLikingPageOnFacebook(pageId);
}

// True on turns that are a multiple of the offset: with 3, on turns 3, 6 and 9, and also on 0. An
// offset of 0 switches this off, and must be ruled out before the remainder is taken, as dividing
// by zero is undefined. force overrides all of it, the enabled flag included.
bool ShareController::getHasPlayedEnoughTurnToAskForFbSharePermission(bool force) const {
    const auto &constants = GameConstants::instance();
    const int offset = constants.askForPublishPermissionTurnOffset;
    const int turns = InterstitialManager::instance().getHistory().int32("count");
    return force || (constants.askForPublishPermissionEnabled && offset != 0 && turns % offset == 0);
}
