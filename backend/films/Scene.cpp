#include "films/Scene.h"

#include "platform/text/Text.h"

namespace backend {

Scene::Scene(const Film &film, Credits credits)
    : _drawing(SIZE, {film.hour, film.weather}) {
    _drawing.add("Sky");
    // Until all settings are drawn, this one steps in.
    _drawing.add(Drawing::exists(film.setting) ? film.setting : "Train");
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

QImage Scene::poster() {
    constexpr int MIDDLE = FRAMES / 2, SIDE = 400;
    const QImage &frame = _drawing.next(MIDDLE);
    const int height = frame.height(), left = (frame.width() - height) / 2;
    return frame.copy(left, 0, height, height).scaled(SIDE, SIDE, Qt::KeepAspectRatio, Qt::SmoothTransformation);
}

} // namespace backend
