/*
 * Checks how SVG drawings become clips: the colours they draw, where their texts stand, what is
 * logged for a faulty file and how damaged bytes are borne. Most of the drawings are written into
 * the temporary folder of a ClipTheatre, made into clips by a ClipLibrary and then painted, or
 * played on the stage by moving the clock. LogLines catches the complaints, whose number is as
 * much a part of the checks as the pictures. The last test runs the same path over the real
 * drawings of the game.
 */
#include "platform/Assets.h"
#include "platform/ClipTheatre.h"
#include "platform/text/Text.h"
#include "support/LogLines.h"

#include <QDir>
#include <QPainter>
#include <random>

namespace {

QImage pictureOf(const Clip &clip) {
    QImage image(100, 100, QImage::Format_RGB32);
    // White shows through whatever is not opaque, so the expected colours are mixtures with white:
    // blue at half opacity gives #7F7FFF.
    image.fill(Qt::white);
    // The painter is a temporary that ends with this statement, so painting is over before the
    // image is handed out.
    QPainter(&image).drawImage(0, 0, clip.picture({}, image.size()));
    return image;
}

// As near as two renderers come to each other.
bool isAlike(QColor a, QColor b) {
    // The differences of the three channels are summed and alpha is not looked at. #FFFC00 and
    // #FFFF00 differ by 3 and pass, while red and white differ by 510.
    return qAbs(a.red() - b.red()) + qAbs(a.green() - b.green()) + qAbs(a.blue() - b.blue()) < 24;
}

} // namespace

TEST(ClipReader, drawsWhatABrowserDraws) {
    // Two stops at the same place make a hard edge from yellow to blue, written once as a
    // percentage and once as a fraction. The second gradient has no stops of its own and takes
    // them from the first by its link. The third leaves out the offset of its first stop, which
    // then counts as 0.
    const QByteArray gradients =
        "<defs><linearGradient id='down' x2='0' y2='1'><stop offset='0' stop-color='#F00'/>"
        "<stop offset='50%' stop-color='#FF0'/><stop offset='.5' stop-color='#00F'/><stop offset='1' stop-color='#00F' "
        "stop-opacity='0'/></linearGradient>"
        "<linearGradient id='aslant' xlink:href='#down' x1='0' y1='0' x2='1' y2='1'/>"
        "<radialGradient id='spot' cx='50' cy='50' r='50' gradientUnits='userSpaceOnUse'><stop stop-color='#0F0'/>"
        "<stop offset='1' stop-color='#000'/></radialGradient></defs>";
    // Pairs of probes differ in one detail that decides the colour. The two half circles from 10
    // to 90 differ only in the sweep flag, so the point above the middle is inside one and outside
    // the other. In "0 1040 40" the two arc flags are written without a gap: 1, 0, then 40 40. In
    // ".5e2.5H+100." the first number is 50 and the second 0.5, as a second dot starts a new
    // number.
    const struct {
        // Goes into the <svg> behind the gradients, in a view box of 100 by 100 that is drawn at
        // the same size, so its units are pixels.
        const char *content;
        // Chosen where a wrong reading would show. Dashes of 30 with gaps of 40 cover 0 to 30 and
        // 70 to 100, so x = 80 is red and x = 50 white. The linked picture has its origin in its
        // middle; without regard to its view box the circle would reach (45, 45), which has to
        // stay white.
        QPoint point;
        // For the downward gradient on a box from 10 to 90, the pixel at 49 has its centre at 39.5
        // / 80 = 0.494, just before the edge at 0.5. Green is then 0.494 / 0.5 of 255, about 252
        // or FC. At 70 the place is about 0.75, where blue has lost half its opacity and gives
        // #7F7FFF on white.
        const char *color;
    } probes[] = {
        {"<rect x='10' y='10' width='80' height='80' fill='url(#down)'/>", {50, 49}, "#FFFC00"},
        {"<rect x='10' y='10' width='80' height='80' fill='url(#down)'/>", {50, 70}, "#7F7FFF"},
        {"<rect x='10' y='10' width='80' height='80' fill='url(#aslant)'/>", {88, 14}, "#0505FF"},
        {"<g transform='translate(10 10) scale(2 1)'><rect width='40' height='80' fill='url(#aslant)'/></g>",
         {86, 12},
         "#FFFC00"},
        {"<rect width='100' height='100' fill='url(#spot)'/>", {75, 50}, "#007F00"},
        {"<rect width='50' height='50' rx='25' fill='red'/>", {4, 4}, "#FFFFFF"},
        {"<rect width='50' height='50' ry='5' fill='red'/>", {4, 4}, "#FF0000"},
        {"<path d='M10 50A40 40 0 0 1 90 50' fill='red'/>", {50, 20}, "#FF0000"},
        {"<path d='M10 50A40 40 0 0 0 90 50' fill='red'/>", {50, 20}, "#FFFFFF"},
        {"<path d='M50 10a40 40 0 1040 40z' fill='red'/>", {20, 70}, "#FF0000"},
        {"<path d='M10 10h30v30h-30zM60 60 90 60 90 90' fill='red'/>", {85, 70}, "#FF0000"},
        {"<path d='M0 50q25 -50 50 0t50 0' fill='red'/>", {75, 65}, "#FF0000"},
        {"<path d='M0 50C0 0 50 0 50 50S100 100 100 50' fill='red'/>", {75, 75}, "#FF0000"},
        {"<path d='M10 10h80v80h-80zM30 30h40v40h-40z' fill='red' fill-rule='evenodd'/>", {50, 50}, "#FFFFFF"},
        {"<path d='M10 10h80v80h-80zM30 30h40v40h-40z' fill='red'/>", {50, 50}, "#FF0000"},
        {"<line y1='50' x2='100' y2='50' stroke='red' stroke-width='20' stroke-dasharray='30 40'/>",
         {80, 58},
         "#FF0000"},
        {"<line y1='50' x2='100' y2='50' stroke='red' stroke-width='20' stroke-dasharray='30 40'/>",
         {50, 58},
         "#FFFFFF"},
        {"<path d='M0 20H100' transform='scale(1 2)' stroke='red' stroke-width='10'/>", {50, 48}, "#FF0000"},
        {"<path d='M0 20V90' transform='scale(1 .1) translate(50)' stroke='red' stroke-width='20'/>",
         {58, 5},
         "#FF0000"},
        {"<g opacity='.5'><rect width='60' height='60' fill='red'/><rect width='60' height='60' fill='blue'/></g>",
         {30, 30},
         "#7F7FFF"},
        {"<rect x='20' y='20' width='60' height='60' fill='red' stroke='blue' stroke-width='20' opacity='.5'/>",
         {25, 50},
         "#7F7FFF"},
        {"<path d='M.5e2.5H+100.V5E+1H50z' fill='red'/>", {75, 25}, "#FF0000"},
        {"<g fill='red' style='fill:blue'><rect width='60' height='60'/></g>", {30, 30}, "#0000FF"},
        {"<g transform='rotate(90 50 50) translate(0 10)'><rect width='50' height='10' fill='red'/></g>",
         {85, 20},
         "#FF0000"},
        {"<rect c:name='cut' x='50' width='50' height='50'/><g c:window='cut'><rect width='99' height='99' "
         "fill='red'/></g>",
         {75, 25},
         "#FF0000"},
        {"<rect c:name='cut' x='50' width='50' height='50'/><g c:window='cut'><rect width='99' height='99' "
         "fill='red'/></g>",
         {25, 25},
         "#FFFFFF"},
        {"<image x='50' y='50' width='25' xlink:href='Centred.svg'/>", {62, 62}, "#FF0000"},
        {"<image x='50' y='50' width='25' xlink:href='Centred.svg'/>", {45, 45}, "#FFFFFF"},
        {"<image width='50' height='50' "
         "xlink:href='data:image/"
         "png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAIAAACQd1PeAAAADElEQVQI12P4z8AAAAMBAQAY3Y2wAAAAAElFTkSuQmCC'/>",
         {25, 25},
         "#FF0000"},
    };
    ClipTheatre theatre;
    // Has to be there before the probes that link to it are made. It is written whole, because
    // write() would give it a view box that starts at 0.
    theatre.writeFile("Centred", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='-50 -50 100 100'>"
                                 "<circle r='50' fill='red'/></svg>");
    for (int i = 0; const auto &[content, point, color] : probes) {
        // Each probe has a file name of its own, so none can be answered with the drawing of an
        // earlier one.
        const QByteArray name = "Probe" + QByteArray::number(++i);
        theatre.write(name, "", gradients + content);
        const QColor drawn = pictureOf(*theatre.clips.make(name)).pixelColor(point);
        EXPECT_TRUE(isAlike(drawn, color)) << content << " gives " << qPrintable(drawn.name()) << ", not " << color;
    }
}

TEST(ClipReader, textsStandOnTheirBaselineAtTheirAnchor) {
    ClipTheatre theatre;
    theatre.write("Texts", "",
                  "<g font-family='Bebas Neue' font-size='20' fill='#123456'>"
                  "<text c:name='title' c:size='60 30' c:shadow='2 #000000' x='50' y='40' text-anchor='middle'>"
                  " One \n word </text>"
                  "<text c:name='body' c:size='80 60' c:wrap='1' x='90' text-anchor='end'><tspan y='60'>First</tspan>"
                  "<tspan x='90' dy='38'>second</tspan></text></g>");
    const auto clip = theatre.clips.make("Texts");
    const auto *title = clip->child<Text>("title"), *body = clip->child<Text>("body");
    ASSERT_TRUE(title && body);
    EXPECT_EQ(title->text(), "One word");
    EXPECT_EQ(title->format().color, QColor("#123456"));
    // Centred at 50 in a box 60 wide, the text starts at x = 20. The y of the drawing is the
    // baseline, so the box lies higher by the height of the baseline.
    EXPECT_EQ(QPointF(title->x + 30, title->y + title->baseline()), QPointF(50, 40));
    EXPECT_EQ(title->size(), QSizeF(60, 30));
    EXPECT_EQ(body->text(), "First second") << "the game breaks the lines itself";
    // Anchored by its end at 90 with a box 80 wide, the text starts at x = 10. Only the first line
    // fixes the height.
    EXPECT_EQ(QPointF(body->x + 80, body->y + body->baseline()), QPointF(90, 60));
    // The title is one line in the same font and size, so its height is that of a line. The
    // leading makes up the rest of the dy of 38.
    EXPECT_DOUBLE_EQ(title->textHeight() + body->format().leading, 38) << "but keeps the drawn distance";
}

TEST(ClipReader, whatMakesNoSenseIsToldInOneLineAndGivesAnEmptyClip) {
    const struct {
        const char *attributes, *content, *reason;
    } cases[] = {
        {"", "<rect width='1'>", "line 1: Opening and ending tag mismatch."},
        {"", "<rect width='wide'/>", "line 1: no number: \"wide\""},
        {"", "\n<rect fill='#12'/>", "line 2: no colour: \"#12\""},
        {"", "<rect fill='url(#sky)'/>", "line 1: no gradient \"sky\" is defined before its use"},
        {"", "<rect width='-'/>", "line 1: no number: \"-\""},
        {"", "<rect width='1e7'/>", "line 1: no number: \"1e7\""},
        {"", "<path d='M1 2 3'/>", "line 1: a number is missing after \"M1 2 3\""},
        {"", "<path d='1 2'/>", "line 1: a path has numbers without a command"},
        {"", "<g transform='spin(3)'/>", "line 1: no transform: \"spin\""},
        {"", "<use/>", "line 1: the element <use> is unknown"},
        {"", "<g c:window='cut'/>", "line 1: nothing beside it has the name of the window \"cut\""},
        {"c:script='2 sing LOUD'", "", "line 1: no action of a script: \"sing LOUD\""},
        {"", "<image xlink:href='Bad.svg'/>", "line 1: it contains itself by way of Bad.svg"},
        {"", "<image xlink:href='Ring.svg'/>", nullptr},
    };
    for (const auto &[attributes, content, reason] : cases) {
        ClipTheatre theatre;
        // Closes a circle over two files for the last case: Bad shows Ring, which shows Bad again.
        theatre.write("Ring", "", "<image xlink:href='Bad.svg'/>");
        theatre.write("Bad", attributes, content);
        const LogLines log;
        const auto clip = theatre.clips.make("Bad");
        // Asking a second time must not repeat the complaint, so there is still one line.
        theatre.clips.make("Bad");
        ASSERT_EQ(log.lines.size(), 1) << content;
        if (reason) {
            EXPECT_EQ(log.lines.first(), QString("[Error][Clips] - Bad.svg cannot be read - ") + reason);
            EXPECT_TRUE(clip->children().empty());
        }
    }
}

// Whatever is left of a file or has become of it: it is read, drawn and played in bounded time and memory.
TEST(ClipReader, aDamagedFileDoesNoHarm) {
    ClipTheatre theatre;
    theatre.write("Other", "c:frames='3'", "<circle r='9'/>");
    // Brings together labels, stops, scripts, keys, gradients, paths, a linked clip and a text, so
    // that cuts and changes hit many parts of the reader.
    theatre.write(
        "Whole",
        "width='100' c:frames='30' c:labels='in 3; out 20' c:stops='9 30' c:class='Button' "
        "c:script='3 send A, goto 5; 9 hide b, colour a #FFFFFF; 12 play c, stand 1'",
        "<defs><linearGradient id='g' x1='0' y1='0'><stop offset='0.5' stop-color='#FF0'/></linearGradient></defs>"
        "<g c:name='b' c:on='1-9 12' c:keys='1 dy=-76; 9; 30 alpha=0.2 turn=9' transform='translate(4 4)'>"
        "<path d='M1 2l3 4c1 2 3 4 5 6a7 8 9 01 10 11z' fill='url(#g)' stroke='#123' stroke-width='2' "
        "stroke-dasharray='3 4'/></g><image c:name='c' xlink:href='Other.svg' x='3' width='20'/>"
        "<text c:name='a' c:size='60 30' c:shadow='2 #000' x='5' y='40' font-size='20'>Aa</text>");
    QFile file(theatre.folder.filePath("Whole.svg"));
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    const QByteArray whole = file.readAll();

    const auto survives = [&](const QByteArray &bytes) {
        const LogLines log;
        theatre.writeFile("Damaged", bytes);
        // A new library for each call, since the file changes under the same name and a library
        // reports a bad one only once.
        ClipLibrary clips(theatre.folder.path(), {});
        const auto clip = clips.make("Damaged");
        // On the stage the frames go on and the scripts run, so damage that leaves the file
        // readable is tried out as well.
        theatre.stage.root->add(clip);
        theatre.tick(5);
        pictureOf(*clip);
        // The stage lives through all the rounds and would otherwise gather every clip and play it
        // on.
        clip->removeFromParent();
        return log.lines;
    };
    // The undamaged file must give no complaint, or the counts below would prove nothing.
    EXPECT_EQ(survives(whole).size(), 0);
    // Even the longest cut lacks the last > of the closing tag, so no cut is well-formed XML and
    // each must give exactly one error.
    for (qsizetype length = 0; length < whole.size(); ++length) {
        const QStringList log = survives(whole.left(length));
        ASSERT_EQ(log.size(), 1) << length;
        EXPECT_TRUE(log.first().startsWith("[Error][Clips] - Damaged.svg cannot be read - "))
            << qPrintable(log.first());
    }
    // A fixed seed gives the same damage in each run, so a failure can be repeated by its number.
    std::mt19937 random(1);
    for (int i = 0; i < 1000; ++i) {
        QByteArray changed = whole;
        // One to three bytes are changed, in turn. Odd rounds take any byte, even rounds one of
        // the 22 characters listed.
        for (int changes = 1 + i % 3; changes > 0; --changes) {
            // Digits and signs among them, which leave proper XML with other numbers.
            const char byte = i % 2 ? char(random()) : "0123456789.-+e, \"'<>/;"[random() % 22];
            changed[qsizetype(random() % size_t(changed.size()))] = byte;
        }
        // A changed file may still be readable, so silence is fine here; what is limited is the
        // number of complaints.
        EXPECT_LE(survives(changed).size(), 2) << i;
    }
}

// Plays every drawing of the game, with all scripts.
TEST(ClipReader, allDrawingsOfTheGameMakeSense) {
    const LogLines log;
    World world(Clock::Mode::ByHand, {});
    ClipLibrary clips;
    Stage stage;
    const QStringList files = QDir(assetPath("clips")).entryList({"*.svg"});
    // Without any files the loop would be skipped and the test would pass without having checked
    // anything.
    ASSERT_GT(files.size(), 0);
    for (const QString &file : files) {
        // Cuts off ".svg", as the library wants the bare name.
        const auto clip = clips.make(file.chopped(4).toUtf8());
        stage.root->add(clip);
        for (int frame = 1; frame <= clip->totalFrames(); ++frame) {
            // Repeated for each frame, because a stop in the drawing would otherwise hold the clip
            // there.
            clip->play();
            world.clock.advance(1000 / Frames::USUAL_RATE);
        }
        clip->removeFromParent();
    }
    EXPECT_TRUE(log.lines.isEmpty()) << qPrintable(log.lines.join('\n'));
}
