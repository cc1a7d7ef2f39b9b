/*
 * Loads what there is to play with from JSON files and answers questions about it. The constructor
 * reads everything, makes persons of the names at Facebook and sorts the films into the playlists.
 * After that the look-ups hand out pointers into the vectors, and the playlists point into _films,
 * so these must not grow or be replaced while such pointers are in use. wrongAnswers() draws by
 * chance, whereas the order of films within a playlist is fixed.
 */
#include "catalogue/Catalogue.h"

#include "catalogue/Dice.h"
#include "logic/records/MasteryManager.h"
#include "platform/data/Json.h"

#include <algorithm>
#include <map>
#include <QFile>
#include <QJsonArray>

namespace backend {

namespace {

constexpr QLatin1StringView FACEBOOK_ID_PREFIX("7000");

// Ends the program if a file is missing or no valid JSON, so no catalogue exists with only a part
// of its data. That is also why nothing is returned at the end.
QJsonValue read(const QString &name) {
    QFile file(QString(BACKEND_FOLDER) + "/data/" + name + ".json");
    QString error = file.errorString();
    if (file.open(QIODevice::ReadOnly))
        if (const auto json = parseJson(QString::fromUtf8(file.readAll()), &error))
            return *json;
    qFatal("%s can't be read: %s", qPrintable(file.fileName()), qPrintable(error));
}

template <class T> std::vector<T> list(const QString &name) {
    std::vector<T> records;
    for (const QJsonValue &element : read(name).toArray())
        records.emplace_back(JsonReader(element));
    return records;
}

// Somebody of whom only the name is known.
Rival personCalled(const QString &name, int number) {
    static const std::vector<QStringList> LOOKS{{"long", "short", "curls", "bun", "bob", "cap"},
                                                {"brown", "black", "blond", "ginger", "grey"},
                                                {"fair", "tan", "deep", "fair"},
                                                {"teal", "gold", "red", "green", "blue", "gold", "teal"}};
    QStringList portrait;
    for (const QStringList &look : LOOKS)
        portrait << look[number % look.size()];
    // Everything follows from the number, so a person is the same at each start. Number 7 gets the
    // id 207, short blond hair, fair and teal, a skill of 0.6, 4 seconds for an answer and a pace
    // of 50. Only the first word of the name is the first name: "Anna Maria Berg" becomes "Anna"
    // and "Maria Berg".
    return Rival(JsonReader(QJsonObject{{"id", QString::number(200 + number)},
                                        {"firstName", name.section(' ', 0, 0)},
                                        {"lastName", name.section(' ', 1)},
                                        {"portrait", QJsonArray::fromStringList(portrait)},
                                        {"skill", 0.4 + number % 5 * 0.1},
                                        {"seconds", 3 + number % 3},
                                        {"pace", 20 + number % 4 * 10}}));
}

template <class T> const T *find(const std::vector<T> &list, const QString &id) {
    const auto found = std::ranges::find(list, id, &T::id);
    return found == list.end() ? nullptr : &*found;
}

} // namespace

Catalogue::Catalogue()
    : playlists(list<Playlist>("playlists"))
    , rivals(list<Rival>("rivals"))
    , facebook(read("facebook"))
    , rules(read("rules"))
    , _films(list<Film>("films")) {
    const JsonReader lines(read("chat"));
    for (Rival &rival : rivals)
        rival.lines = lines.object(rival.id);
    const JsonReader owner = facebook.object("owner");
    // The position in this list is the number of the person, so another order would change ids and
    // looks. The owner is number 0 and has the id 200.
    const QStringList names = QStringList(owner.text("firstName") + ' ' + owner.text("lastName")) +
                              facebook.texts("joining") + facebook.texts("staying");
    for (const QString &name : names) {
        const int number = int(facebookUsers.size());
        facebookUsers.push_back(personCalled(name, number));
        // They borrow the lines of the rivals in turn, which must have theirs by now. With 8
        // rivals, number 10 talks like the one at index 2. There has to be at least one rival.
        facebookUsers.back().lines = rivals[size_t(number) % rivals.size()].lines;
    }
    for (Playlist &playlist : playlists)
        for (const Film &film : _films)
            if (std::ranges::any_of(film.words, [&](const QString &word) { return playlist.words.contains(word); }))
                playlist.films.push_back(&film);
    // The catalogue goes from setting to setting, while the films that are open at first shall be a bit of everything.
    for (Playlist &playlist : playlists)
        std::ranges::shuffle(playlist.films, QRandomGenerator(playlist.id.toUInt())); // the same each time
}

std::span<const Film *const> Playlist::filmsAt(int level) const {
    constexpr size_t LEVELS = std::size(MasteryManager::LEVEL_THRESHOLD), AT_FIRST = 5;
    // Multiplies before dividing, or the whole-number division would lose the fraction. If there
    // were 10 thresholds, 60 films would open as 60 * 5 / 15 = 20 at level 0, 4 more with each
    // level, and all 60 at level 10. The level must lie between 0 and the number of thresholds,
    // since first() may not go beyond the end.
    return std::span(films).first(films.size() * (AT_FIRST + size_t(level)) / (AT_FIRST + LEVELS));
}

const Film *Catalogue::film(const QString &id) const {
    return find(_films, id);
}
const Playlist *Catalogue::playlist(const QString &id) const {
    return find(playlists, id);
}
const Rival *Catalogue::rival(const QString &id) const {
    const Rival *const rival = find(rivals, id);
    return rival ? rival : find(facebookUsers, id);
}

QString Catalogue::facebookId(const Rival &person) const {
    return find(facebookUsers, person.id) || facebook.texts("friends").contains(person.id)
               ? FACEBOOK_ID_PREFIX + person.id
               : QString();
}

// The prefix is cut off unseen, and the comparison then checks it: "1234203" leads to person 203
// too, but the id of that person is "7000203", so nobody is returned. Rivals who are not among the
// friends have an empty id and drop out in the same way.
const Rival *Catalogue::atFacebook(const QString &facebookId) const {
    const Rival *const person = rival(facebookId.mid(FACEBOOK_ID_PREFIX.size()));
    return person && Catalogue::facebookId(*person) == facebookId ? person : nullptr;
}

bool Catalogue::isWilling(const Rival &invited) const {
    return facebook.texts("joining").contains(invited.fullName());
}

ScoreFormula Catalogue::scoreFormula() const {
    const JsonReader version = rules.object("version");
    return {version.int32("scoreVersion"), version.object("scoreParams")};
}

std::vector<const Film *> Catalogue::wrongAnswers(const Film &right, const QString &type) const {
    constexpr size_t ALIKE = 10, NEEDED = 3;
    std::vector<const Film *> others;
    for (const Film &film : _films)
        others.push_back(&film);
    shuffle(others);

    // Grows with each choice, so no two answers are the same. The right film itself drops out too,
    // since its answer is in here from the start.
    QStringList answers = right.actors + QStringList{right.answer(type)}; // all who play in it are right
    std::vector<const Film *> chosen;
    // Takes up to count films in the present order of others, and fewer if not enough of them
    // suit.
    const auto choose = [&](size_t count, const auto &suits) {
        for (const Film *film : others)
            if (const QString answer = film->answer(type); count > 0 && suits(*film) && !answers.contains(answer)) {
                answers << answer;
                chosen.push_back(film);
                --count;
            }
    };
    // Who sees a cat in a harbour shall not find the only title with a cat, nor the only one with a ship.
    choose(1, [&](const Film &film) { return film.sharesExtra(right); });
    choose(1, [&](const Film &film) { return film.setting == right.setting; });
    std::map<const Film *, int> likeness;
    for (const Film *film : others)
        likeness[film] = film->likeness(right);
    // The sort is stable, so films that are equally alike stay in the random order from above.
    std::ranges::stable_sort(others, std::greater(), [&](const Film *film) { return likeness[film]; });
    // Mixes the ten most alike, or the same few would stand beside a film each time. Those further
    // down get their turn only if these ten don't yield enough different answers.
    std::shuffle(others.begin(), others.begin() + std::min(others.size(), ALIKE), dice());
    // Fills up to three: if only one of the two choices above found a film, two are taken here.
    // Those choices add at most two, so the subtraction can't go below zero.
    choose(NEEDED - chosen.size(), [](const Film &) { return true; });
    shuffle(chosen); // or their order tells which is which
    return chosen;
}

} // namespace backend
