#include "films/soundTrack.h"

#include <cmath>
#include <map>
#include <numbers>
#include <numeric>
#include <QRandomGenerator>

namespace backend {

namespace {

constexpr double SECONDS = 10;
using Sound = std::vector<double>;

struct Mood {
    std::vector<int> scale; // half tones above the lowest note
    int lowest;             // in half tones, 69 is the A that is tuned to
    double step, ring;      // seconds from note to note, and until one has faded to a third
};

const Mood &moodOf(const QString &genre) {
    static const std::map<QString, Mood> moods{
        {"comedy", {{0, 2, 4, 7, 9, 12}, 64, 0.25, 0.2}}, {"romance", {{0, 4, 7, 11, 14}, 57, 0.5, 1.2}},
        {"drama", {{0, 3, 7, 10, 12}, 57, 0.6, 1.4}},     {"mystery", {{0, 2, 3, 7, 8}, 59, 0.5, 0.8}},
        {"thriller", {{0, 1, 3, 6, 7}, 57, 0.333, 0.3}},  {"adventure", {{0, 2, 5, 7, 12}, 55, 0.333, 0.6}},
        {"space", {{0, 2, 4, 6, 8, 10}, 66, 0.8, 2.0}},   {"fantasy", {{0, 2, 4, 6, 9, 12}, 62, 0.4, 1.0}},
    };
    return moods.at(genre);
}

void addNote(Sound &sound, double start, int halfTone, double ring) {
    constexpr double LOUDNESS = 0.1; // beside the noises
    const double turn = 2 * std::numbers::pi * 440 * std::exp2((halfTone - 69) / 12.0) / SOUND_RATE;
    for (size_t i = 0, at = size_t(start * SOUND_RATE); at < sound.size(); ++i, ++at) {
        const double attack = std::min(double(i) / 200, 1.0), fall = std::exp(-double(i) / SOUND_RATE / ring);
        sound[at] += LOUDNESS * attack * fall * (std::sin(turn * double(i)) + 0.3 * std::sin(2 * turn * double(i)));
    }
}

// Four times a phrase of eight notes, each time with another end.
void addTune(Sound &sound, const Mood &mood, QRandomGenerator &chance) {
    std::vector<int> phrase(8);
    const auto change = [&](size_t from) {
        std::generate(phrase.begin() + qsizetype(from), phrase.end(),
                      [&] { return mood.lowest + mood.scale[chance.bounded(quint32(mood.scale.size()))]; });
    };
    change(0);
    for (size_t i = 0; double(i) * mood.step < SECONDS; ++i) {
        if (i > 0 && i % phrase.size() == 0)
            change(6);
        addNote(sound, double(i) * mood.step, phrase[i % phrase.size()], mood.ring);
    }
}

// Noise that comes and goes: the duller, the more it sounds like wind or waves.
void addNoise(Sound &sound, double loudness, double dullness, double period, QRandomGenerator &chance) {
    double value = 0;
    for (size_t i = 0; i < sound.size(); ++i) {
        value += (chance.generateDouble() * 2 - 1 - value) * (1 - dullness);
        const double swell = 0.6 + 0.4 * std::sin(2 * std::numbers::pi * double(i) / SOUND_RATE / period);
        sound[i] += loudness * swell * value;
    }
}

} // namespace

QByteArray soundTrack(const Film &film) {
    QRandomGenerator chance(qChecksum(film.id.toUtf8()));
    Sound sound(size_t(SECONDS * SOUND_RATE));
    addTune(sound, moodOf(film.genre), chance);
    if (film.weather == "rain" || film.weather == "storm")
        addNoise(sound, 0.05, 0.3, 7, chance);
    if (film.weather != "clear" && film.weather != "rain")
        addNoise(sound, 0.5, 0.98, 4, chance);
    if (QStringList{"Canal", "Harbour", "Island", "Jungle", "Seabed"}.contains(film.setting))
        addNoise(sound, 0.3, 0.95, 5, chance);

    // The films of all moods and weathers are equally loud, and as loud as the effects of the game.
    constexpr double STRENGTH = 0.06;
    const double strength =
        std::sqrt(std::inner_product(sound.begin(), sound.end(), sound.begin(), 0.) / double(sound.size()));
    for (double &value : sound)
        value *= STRENGTH / strength;

    QByteArray samples;
    samples.reserve(qsizetype(sound.size() * sizeof(qint16)));
    for (size_t i = 0; i < sound.size(); ++i) {
        const double fade = std::min(double(sound.size() - i) / (SOUND_RATE / 2), 1.0);
        const auto sample = qint16(std::clamp(sound[i] * fade, -1.0, 1.0) * 32767);
        samples.append(reinterpret_cast<const char *>(&sample), sizeof sample);
    }
    return samples;
}

} // namespace backend
