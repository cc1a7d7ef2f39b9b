// `bench frames` tells what drawing costs: scene, size, and the median of a frame counted in plain copies of the
// whole window, measured in the same run.
#include "contacts.h"
#include "platform/display/Shape.h"
#include "platform/display/Stage.h"
#include "platform/text/Text.h"
#include "platform/World.h"
#include "start.h"
#include "ui/fill.h"
#include "ui/scroll/RowList.h"
#include "util/UIUtils.h"

#include <cstdio>
#include <QApplication>
#include <sched.h>

namespace {

void draw(Shape &shape, QRectF rect, double radius, const QBrush &brush) {
    QPainterPath path;
    path.addRoundedRect(rect, radius, radius);
    shape.draw(path, brush);
}

QBrush shaded(QColor top, QColor bottom, double height) {
    QLinearGradient gradient(0, 0, 0, height);
    gradient.setColorAt(0, top);
    gradient.setColorAt(1, bottom);
    return gradient;
}

std::shared_ptr<Text> text(const QString &words, double x, double y, double size) {
    auto field = std::make_shared<Text>();
    field->setDefaultFormat({.font = "Sansation Bold", .size = size, .color = "#321B29"});
    field->setText(words);
    field->setSize({240, 40});
    field->x = x;
    field->y = y;
    return field;
}

// A row as the home list has: paper, picture, names, scores and a button.
NodePtr row(int number) {
    auto row = std::make_shared<Node>();
    const auto paper = row->addNew<Shape>();
    draw(*paper, {0, 0, 606, 108}, 9, shaded("#FFFDF9", "#F8F2E9", 108));
    draw(*paper, {16, 14, 78, 78}, 0, Qt::white);
    draw(*paper, {20, 18, 70, 70}, 0, QColor::fromHsv(number * 40 % 360, 120, 230));
    row->add(text("Player " + QString::number(number), 112, 16, 26));
    row->add(text("Me", 112, 56, 26));
    row->add(text(QString::number(number % 9), 380, 16, 36));
    const auto button = row->addNew<Node>();
    button->x = 444;
    button->y = 16;
    const auto face = button->addNew<Shape>();
    draw(*face, {0, 0, 146, 77}, 14, QColor("#4E7100"));
    draw(*face, {0, 0, 146, 70}, 14, shaded("#C4E552", "#96C321", 70));
    button->add(text("PLAY", 40, 18, 30));
    return row;
}

struct Scene {
    const char *name;
    std::function<std::function<void(int frame)>(Node &root)> build;
};

// A list as screens have it, scrolled in its middle. Its length should make no difference.
auto listOf(int count) {
    return [count](Node &root) -> std::function<void(int)> {
        const auto list = root.addNew<RowList>();
        list->y = 90;
        list->show({.count = count, .drawing = "FBListItem", .fill = [](Clip &clip, int entry) {
                        write(clip, "friendsName", "Player " + QString::number(entry));
                        write(clip, "text", "Challenge now");
                    }});
        return [list, middle = list->topOf(count / 2)](int frame) {
            list->window = QRectF(0, middle + frame * 17 % 1000, 640, 870);
            World::current().frames.ended.dispatch();
        };
    };
}

const Scene SCENES[] = {
    {"50 rows", listOf(50)},
    {"5000 rows", listOf(5000)},
    {"list",
     [](Node &root) -> std::function<void(int)> {
         const auto list = root.addNew<Node>();
         list->window = QRectF(0, 0, 640, 870);
         list->y = 90;
         for (int i = 0; i < 80; ++i) {
             const NodePtr entry = row(i);
             entry->keptAsPicture = true;
             entry->x = 17;
             entry->y = i * 110;
             list->add(entry);
         }
         return [list](int frame) { list->window->moveTop(frame * 17 % 7000); };
     }},
    {"play",
     [](Node &root) -> std::function<void(int)> {
         for (int i = 0; i < 4; ++i) {
             const NodePtr answer = row(i);
             answer->x = 17;
             answer->y = 490 + i * 100;
             root.add(answer);
         }
         const auto film = root.addNew<Shape>();
         std::vector<std::shared_ptr<Shape>> sparkles;
         for (int i = 0; i < 60; ++i) {
             sparkles.push_back(root.addNew<Shape>());
             draw(*sparkles.back(), {-12, -12, 24, 24}, 12, QColor("#FFCF4D"));
             sparkles.back()->blend = Node::Blend::Add;
         }
         return [film, sparkles](int frame) {
             film->clear();
             draw(*film, {20, 20, 596, 447}, 0, QColor::fromHsv(frame * 7 % 360, 200, 200));
             for (size_t i = 0; i < sparkles.size(); ++i) {
                 sparkles[i]->x = double((i * 97 + size_t(frame) * 5) % 640);
                 sparkles[i]->y = double((i * 61 + size_t(frame) * 9) % 960);
                 sparkles[i]->alpha = .3 + .1 * double((i + size_t(frame)) % 7);
             }
         };
     }},
    {"still",
     [](Node &root) -> std::function<void(int)> {
         for (int i = 0; i < 8; ++i) {
             const NodePtr entry = row(i);
             entry->y = i * 110;
             root.add(entry);
         }
         return [](int) {};
     }},
};

double median(const std::function<void(int)> &work) {
    std::vector<double> times;
    for (int i = 0; i < 240; ++i) {
        QElapsedTimer timer;
        timer.start();
        work(i);
        times.push_back(double(timer.nsecsElapsed()) / 1e6);
    }
    std::nth_element(times.begin(), times.begin() + 120, times.end());
    return times[120];
}

void measure(const Scene &scene, QSize size) {
    Stage stage(size);
    UIUtils::setStage(stage.root, size);
    const auto screen = stage.root->addNew<Node>();
    screen->scaleX = screen->scaleY = size.width() / 640.;
    const auto step = scene.build(*screen);
    const double frame = median([&](int i) {
        step(i);
        stage.draw();
    });
    QImage copy(size, QImage::Format_RGB32);
    const double plainCopy =
        median([&](int) { std::memcpy(copy.bits(), stage.frame().constBits(), size_t(copy.sizeInBytes())); });
    std::printf("%s %dx%d %.1f   (%.2f ms)\n", scene.name, size.width(), size.height(), frame / plainCopy, frame);
}

} // namespace

int main(int count, char **arguments) {
    cpu_set_t oneCore; // as on the smallest phone
    CPU_ZERO(&oneCore);
    CPU_SET(sched_getcpu(), &oneCore);
    sched_setaffinity(0, sizeof oneCore, &oneCore);
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(count, arguments);
    World world(Clock::Mode::ByHand, {});
    const QByteArray what = count == 2 ? arguments[1] : "";
    if (what == "contacts") {
        measureContacts();
        return 0;
    }
    if (what == "start") {
        measureStart();
        return 0;
    }
    if (what != "frames") {
        std::fputs("bench frames: what drawing a frame costs, in plain copies of the window\n"
                   "bench contacts: what taking in all contacts costs, in readings of the JSON alone\n"
                   "bench start: what the start costs of the processor, up to the first screen\n",
                   stderr);
        return 2;
    }
    for (const QSize size : {QSize(640, 960), QSize(1536, 2048)})
        for (const Scene &scene : SCENES)
            measure(scene, size);
}
