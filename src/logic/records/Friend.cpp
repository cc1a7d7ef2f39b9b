/*
 * Fills one friend record from up to three sources: the social network, the platform and a
 * challenge. Each adds to what the others left, so the order matters: platform data keep a first
 * name that is already there, while social network data write names and the playing flag outright.
 */
#include "logic/records/Friend.h"

#include "logic/records/PvPStatus.h"
#include "lumosdk/core/PersonName.h"
#include "lumosdk/services/app/LumoApp.h"
#include "platform/text/wholeCharacters.h"

namespace {

bool isName(const QString &text) {
    return !text.trimmed().isEmpty();
}

// Only a null name becomes a blank; an empty one stays empty.
QString lastNameOf(const QString &name) {
    return name.isNull() ? " " : name;
}

} // namespace

void Friend::fillWithFbData(const JsonReader &json, bool playing) {
    const QString first = json.text("first_name");
    json.update(facebookId, "id");
    // "anna" becomes "Anna"; the letters after the first stay as sent.
    firstName = first.left(1).toUpper() + first.mid(1);
    lastName = lastNameOf(json.text("last_name"));
    if (json.has("picture"))
        pictureUrl = json.object("picture").object("data").text("url");
    isPlaying = playing;
}

void Friend::fillWithLumoSdkData(const JsonReader &json) {
    json.update(opponentId, "userId");
    json.update(pictureUrl, "pictureUrl");
    json.update(facebookId, "facebookId");
    if (!isName(firstName)) {
        const QString first = json.text("firstName"), username = json.text("username");
        firstName = isName(first) ? first : username;
        // A last name already there survives only if the username is blank.
        if (!isName(lastName) || isName(username))
            lastName = lastNameOf(json.text("lastName"));
    }
    for (const QJsonValue &time : json.object("lastConnection").all())
        lastConnection = std::max(lastConnection, loose::real(time)); // what is no number changes nothing
    // Can only switch the flag on, whereas fillWithFbData sets it either way.
    isPlaying = isPlaying || json.texts("appIds").contains(LumoApp::TRIVELLA);
}

void Friend::fillWithPvpStatusData(const PvPStatus *pvpStatus) {
    isPlayingAgainstUser = pvpStatus;
    // Without a challenge the other fields keep their earlier values.
    if (!pvpStatus)
        return;
    opponentId = pvpStatus->opponentId;
    isWaitingForHisTurn = !pvpStatus->getIsUserTurn();
    isVip = pvpStatus->hasVip;
}

bool Friend::startWithEnglishLetter() const {
    return !firstName.isEmpty() && firstName[0] >= 'A' && firstName[0] <= 'Z';
}

QString Friend::getFbName(const QString &firstName, const QString &lastName) {
    constexpr int MAX_NAME_CHAR = 16;
    const QString last = lastName.trimmed();
    // A first name of 20 is cut to 14 and dots, and the last name is dropped.
    if (firstName.size() > MAX_NAME_CHAR)
        return wholeCharacters(firstName.left(MAX_NAME_CHAR - 2)) + "...";
    if (last.isEmpty())
        return firstName;
    // "Anna Lindqvist" has 4 + 9 = 13 letters and stays whole; "Maximilian Lindqvist" has 19, so
    // only the initial follows. A sum below 16 leaves room for the space.
    return firstName + ' ' + (firstName.size() + last.size() < MAX_NAME_CHAR ? last : PersonName::initial(last));
}
