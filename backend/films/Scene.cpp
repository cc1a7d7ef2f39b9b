/*
 * Stacks the drawings of a film from the sky up to the credits, and gives out its frames or a
 * still cut from one. The order in the constructor counts: the later drawings look for the places
 * that earlier ones keep for them.
 */
#include "films/Scene.h"

#include "platform/text/Text.h"

#include <numeric>

namespace backend {

Scene::Scene(const Film &film, Credits credits)
    : _drawing(SIZE, film.words) {
    _drawing.add("Sky");
    _drawing.add(film.setting);
    // An extra may have a drawing for the air, for the ground, for both or for neither; without
    // one it is simply not seen.
    for (const QString &extra : film.extras)
        for (const char *place : {"air", "ground"})
            if (const QString name = QString(place) + '/' + extra; Drawing::exists(name))
                _drawing.add(name, place);
    _drawing.add("Light", "light");
    _drawing.add("Weather", "weather");
    if (credits == WithoutCredits)
        return;
    const auto names = _drawing.add("Credits");
    for (const auto &[child, name] : {std::pair("actor", film.actors.value(0)), std::pair("director", film.director)})
        if (Text *text = names->child<Text>(child))
            text->setText(name);
}

QImage Scene::poster(Shape shape) {
    constexpr int MIDDLE = FRAMES / 2;
    const QImage &frame = _drawing.next(MIDDLE);
    const int height = frame.height(), width = shape == Upright ? height * 2 / 3 : height;
    // At a height of 446, an upright poster is 297 wide. A hero at 100 would start it at -48, so
    // it starts at 0; one at 500 would start it at 352, so it stops at 299, the last place where
    // it fits.
    return frame.copy(std::clamp(hero() - width / 2, 0, frame.width() - width), 0, width, height);
}

int Scene::hero() const {
    std::vector<int> extras;
    for (const char *place : {"air", "ground"})
        if (const Node *holder = _drawing.find(place); holder && !holder->children().empty())
            extras.push_back(int(holder->toStage().dx()));
    // With extras in both places the middle between them counts: 200 and 300 give 250.
    if (!extras.empty())
        return std::reduce(extras.begin(), extras.end()) / int(extras.size());
    const Node *const hero = _drawing.find("hero");
    return hero ? int(hero->toStage().dx()) : SIZE.width() / 2;
}

} // namespace backend
