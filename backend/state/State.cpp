/*
 * Loads the state from its file, writes it back when it has changed, and looks up players,
 * challenges and contacts. The lookups walk or search the maps and return pointers into them,
 * which stay valid while other entries are added, but not once their own is erased.
 */
#include "state/State.h"

#include "state/Time.h"

#include <QFile>
#include <QJsonDocument>
#include <QSaveFile>

namespace backend {

State::State(QString file)
    : _file(std::move(file)) {
    // Without a readable file, or with one that isn't valid JSON, the members keep their defaults.
    if (QFile stored(_file); !_file.isEmpty() && stored.open(QIODevice::ReadOnly)) {
        _saved = stored.readAll();
        saved::read(QJsonDocument::fromJson(_saved).object(), *this);
    }
}

void State::save() {
    if (_file.isEmpty())
        return;
    // QJsonObject keeps its keys sorted, so an unchanged state gives the same bytes and the
    // comparison below works.
    const QByteArray bytes = QJsonDocument(saved::write(*this).toObject()).toJson(QJsonDocument::Compact);
    if (bytes == _saved)
        return;
    // Writes to a temporary file that replaces the old one only on commit(). After a failure
    // _saved stays as it was, so the next call tries again.
    QSaveFile file(_file);
    if (file.open(QIODevice::WriteOnly) && file.write(bytes) == bytes.size() && file.commit())
        _saved = bytes;
    else
        qCritical("The state can't be saved: %s", qPrintable(file.errorString()));
}

Player *State::player(const QString &id) {
    const auto found = players.find(id);
    return found == players.end() ? nullptr : &found->second;
}

// Goes in the order of the ids as text, where "1001" comes before "999".
Player *State::find(const std::function<bool(const Player &)> &test) {
    const auto found = std::ranges::find_if(players, [&](const auto &entry) { return test(entry.second); });
    return found == players.end() ? nullptr : &found->second;
}

// Only a deletion by the first argument hides a challenge, so swapping the two players can give
// another result. has() must be asked first, as other() returns a for a stranger too.
Challenge *State::challenge(const QString &player, const QString &opponent) {
    for (auto &[id, challenge] : challenges)
        if (challenge.has(player) && challenge.other(player) == opponent && !challenge.deletedBy.contains(player))
            return &challenge;
    return nullptr;
}

Contact *State::findContact(const QString &player, const QString &other) {
    for (auto &[id, contact] : contacts)
        if (contact.has(player) && contact.other(player) == other)
            return &contact;
    return nullptr;
}

// For a known pair, in either order, metBy is ignored and the first meeting stays recorded.
Contact &State::contact(const QString &player, const QString &other, const QString &metBy) {
    if (Contact *known = findContact(player, other))
        return *known;
    const QString id = newId();
    return contacts[id] = {.id = id, .a = player, .b = other, .metBy = metBy, .metAt = now()};
}

} // namespace backend
