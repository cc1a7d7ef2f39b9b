// Shows the drawings of the game as the game shows them. README.md beside this file tells how.
#include "clips/Clips.h"
#include "gallery/pictures.h"
#include "gallery/showScreen.h"
#include "gallery/Window.h"
#include "platform/Assets.h"
#include "platform/World.h"

#include <cstdio>
#include <QApplication>
#include <QCommandLineParser>
#include <QDir>

namespace {

// Turns options into a View. "paper" is chosen by name, "velvet" needs no branch because a View
// starts with it, and other words go to QColor.
View readView(const QCommandLineParser &options) {
    View view;
    const QString ground = options.value("ground"), size = options.value("size");
    if (ground == "paper")
        view.ground = View::PAPER;
    else if (ground != "velvet")
        view.ground = QColor(ground);
    // A missing or unreadable number becomes 0, which leaves the scale to be worked out from the
    // size.
    view.scale = options.value("scale").toDouble();
    // "640x960" is split at the x. Without the option both parts are 0, and such a size counts as
    // empty, as does one with only one number.
    view.size = {size.section('x', 0, 0).toInt(), size.section('x', 1).toInt()};
    view.frames = options.values("set");
    view.texts = options.values("text");
    return view;
}

// Returns 1 so that main can pass it on as the exit status in the same statement.
int complain(const char *what) {
    std::fprintf(stderr, "%s\n", what);
    return 1;
}

} // namespace

int main(int count, char **arguments) {
    QCommandLineParser options;
    options.setApplicationDescription("Shows drawings of clips as the game shows them.");
    options.addHelpOption();
    options.addPositionalArgument("name", "The clip, and the frame or label on which it shall stand.", "NAME [FRAME]");
    options.addOptions({{"out", "Write a picture in place of opening a window.", "FILE.png"},
                        {"looks", "All frames on which the clip may stand."},
                        {"strip", "A film strip, such as 1-42/3: every third frame.", "FRAMES"},
                        {"sheet", "All the clips that are named."},
                        {"all", "All clips."},
                        {"screen", "A whole screen of the game, such as profile. Another name lists them.", "NAME"},
                        {"language", "Of the screen, such as de.", "LOCALE", "en"},
                        {"set", "Send a child to a frame or label.", "CHILD=FRAME"},
                        {"text", "Write into a child.", "CHILD=TEXT"},
                        {"size", "Of the picture or window.", "WxH"},
                        {"scale", "Of the drawing.", "S"},
                        {"ground", "What lies behind: velvet, paper or #RRGGBB.", "COLOUR", "velvet"},
                        {"folder", "Where the drawings are.", "FOLDER"}});
    // Qt picks its platform while the QApplication is made, before the parser has run, so the raw
    // words are searched. Comparing the beginning also finds "--out=FILE.png".
    if (std::any_of(arguments, arguments + count, [](QByteArrayView word) { return word.startsWith("--out"); }))
        qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(count, arguments);
    options.process(application);

    const QString folder = options.isSet("folder") ? options.value("folder") : assetPath("clips"),
                  out = options.value("out");
    const QStringList names = options.positionalArguments();
    View view = readView(options);
    // Asked before the names are checked, since a screen needs no clip. An empty size becomes
    // 640x960 here as it does for the window.
    if (options.isSet("screen"))
        return showScreen(options.value("screen"), view.size.isEmpty() ? QSize(640, 960) : view.size,
                          options.value("language"), out)
                   ? 0
                   : 1;
    // showHelp ends the program. From here on names can be empty only together with --all, which
    // either complains for want of --out or takes its names from the folder, so names[0] is there
    // wherever it is read.
    if (names.isEmpty() && !options.isSet("all"))
        options.showHelp(1);

    if (out.isEmpty()) {
        // These four make a picture of several clips or frames, for which the window has no form.
        if (options.isSet("looks") || options.isSet("strip") || options.isSet("sheet") || options.isSet("all"))
            return complain("Say where the picture goes: --out FILE.png");
        World world(Clock::Mode::Real, {});
        // The window makes its stage as large as the view, so it cannot do with an empty size. A
        // picture can, and then takes the size of the drawing.
        if (view.size.isEmpty())
            view.size = {640, 960};
        // value(1) gives an empty frame when none was named, where names[1] would be out of range.
        Window window(folder, names[0], names.value(1), view);
        window.show();
        return QApplication::exec();
    }

    // Pictures are taken on a clock that moves only when told, so the speed of the machine does
    // not decide which frame they show.
    World world(Clock::Mode::ByHand, {});
    ClipLibrary library(folder, Clips::classes());
    QImage image;
    // When several of these options are given the first in this order wins: all, sheet, looks,
    // strip. A plain name comes last.
    if (options.isSet("all"))
        image = sheet(library, QDir(folder).entryList({"*.svg"}).replaceInStrings(".svg", ""), view);
    else if (options.isSet("sheet"))
        image = sheet(library, names, view);
    else if (options.isSet("looks"))
        image = looks(library, names[0], view);
    else if (options.isSet("strip"))
        image = strip(library, names[0], options.value("strip"), view);
    else
        image = picture(library, names[0], names.value(1), view);
    // Qt takes the format from the ending of the file name, so an unknown ending fails here just
    // as a folder that cannot be written does.
    return image.save(out) ? 0 : complain("No picture could be written.");
}
