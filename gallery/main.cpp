// Shows the drawings of the game as the game shows them. README.md beside this file tells how.
#include "gallery/ContactSheet.h"
#include "gallery/Exhibit.h"
#include "platform/Assets.h"
#include "platform/World.h"

#include <cstdio>
#include <QApplication>
#include <QCommandLineParser>
#include <QDir>
#include <QRegularExpression>

namespace {

QColor groundNamed(const QString &name) {
    return name == "velvet" ? QColor("#3A1028") : name == "paper" ? QColor("#FFFDF9") : QColor(name);
}

struct View {
    double scale = 1;
    QColor ground;
    Wishes wishes;
};

QString caption(const Clip &clip) {
    return QString("%1 %2").arg(clip.currentFrame()).arg(QString::fromUtf8(clip.currentLabel()));
}

// Where it may stand: on the first frame, on those with a label and on those where it stops.
QImage looks(ClipLibrary &library, const QString &name, const View &view) {
    const auto data = library.data(name.toUtf8());
    std::set<int> frames = data->stops;
    frames.insert(1);
    for (const auto &[label, frame] : data->labels)
        frames.insert(frame);
    ContactSheet sheet;
    for (const int frame : frames) {
        Exhibit exhibit(library, name, view.wishes);
        exhibit.show(QString::number(frame));
        sheet.add(exhibit.picture(view.scale, view.ground), caption(exhibit.clip()));
    }
    return sheet.picture(view.ground.darker(120));
}

// "1-42/3" is every third frame from 1 to 42. Where the clip stops, it is told to go on.
QImage strip(ClipLibrary &library, const QString &name, const QString &range, const View &view) {
    static const QRegularExpression form("^(\\d+)-(\\d+)(?:/(\\d+))?$");
    const auto match = form.match(range);
    if (!match.hasMatch())
        return {};
    const int first = match.captured(1).toInt(), last = match.captured(2).toInt();
    const int step = std::max(1, match.captured(3).toInt());
    Exhibit exhibit(library, name, view.wishes);
    if (first > 1)
        exhibit.clip().gotoAndPlay(first);
    ContactSheet sheet;
    for (int i = 0; i <= last - first; ++i) {
        if (i > 0)
            exhibit.tick();
        const bool stands = !exhibit.clip().isPlaying();
        if (i % step == 0)
            sheet.add(exhibit.picture(view.scale, view.ground), caption(exhibit.clip()) + (stands ? " (stops)" : ""));
        exhibit.clip().play();
    }
    return sheet.picture(view.ground.darker(120));
}

QImage sheet(ClipLibrary &library, const QStringList &names, const View &view) {
    constexpr double LARGEST = 300;
    ContactSheet sheet;
    for (const QString &name : names) {
        Exhibit exhibit(library, name, view.wishes);
        exhibit.rest();
        const QSizeF size = exhibit.data().box.size();
        const double fit = LARGEST / std::max({size.width(), size.height(), LARGEST});
        sheet.add(exhibit.picture(view.scale * fit, view.ground), name);
    }
    return sheet.picture(view.ground.darker(120));
}

QImage single(ClipLibrary &library, const QStringList &nameAndFrame, const View &view) {
    Exhibit exhibit(library, nameAndFrame.first(), view.wishes);
    nameAndFrame.size() > 1 ? exhibit.show(nameAndFrame[1]) : exhibit.rest();
    return exhibit.picture(view.scale, view.ground);
}

} // namespace

int main(int count, char **arguments) {
    QCommandLineParser options;
    options.setApplicationDescription("Shows drawings of clips as the game shows them.");
    options.addHelpOption();
    options.addPositionalArgument("name", "The clip, and the frame or label it stands on", "NAME [FRAME|LABEL]");
    options.addOptions({{"out", "Write a picture", "FILE.png"},
                        {"scale", "Size of the drawing", "S", "1"},
                        {"ground", "What lies behind: velvet, paper or #RRGGBB", "COLOUR", "velvet"},
                        {"strip", "A film strip: every STEPth frame from A to B", "A-B/STEP"},
                        {"looks", "All frames on which it may stand"},
                        {"sheet", "All named clips in one picture"},
                        {"all", "All clips in one picture"},
                        {"set", "Send a child to a frame or label", "CHILD=FRAME"},
                        {"text", "Write into a child", "CHILD=TEXT"},
                        {"folder", "Where the drawings are", "FOLDER"}});
    if (std::any_of(arguments, arguments + count, [](QByteArrayView word) { return word.startsWith("--out"); }))
        qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(count, arguments);
    options.process(application);

    World world(Clock::Mode::ByHand, {});
    const QString folder = options.isSet("folder") ? options.value("folder") : assetPath("clips");
    ClipLibrary library(folder, {});
    const View view = {options.value("scale").toDouble(),
                       groundNamed(options.value("ground")),
                       {options.values("set"), options.values("text")}};
    QStringList names = options.positionalArguments();
    if (options.isSet("all"))
        for (const QString &file : QDir(folder).entryList({"*.svg"}))
            names << file.chopped(4);
    if (names.isEmpty())
        options.showHelp(1);

    const QImage picture = options.isSet("strip")   ? strip(library, names.first(), options.value("strip"), view)
                           : options.isSet("looks") ? looks(library, names.first(), view)
                           : options.isSet("sheet") || options.isSet("all") ? sheet(library, names, view)
                                                                            : single(library, names, view);
    if (picture.save(options.value("out")))
        return 0;
    std::fprintf(stderr, "No picture could be written to \"%s\".\n", qPrintable(options.value("out")));
    return 1;
}
