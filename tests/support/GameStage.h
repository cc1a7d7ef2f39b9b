#pragma once
#include "platform/display/Stage.h"
#include "platform/input/Touches.h"
#include "platform/World.h"
#include "support/Hands.h"

#include <QTemporaryDir>

class Text;

// A game without a window: things on its stage are tapped by their names, and time is moved by hand.
class GameStage : public Hands {
    const QTemporaryDir _ownFolder;

public:
    // What the game keeps on the device is in the folder. Without one it is gone afterwards.
    explicit GameStage(QSize size = {640, 960}, const QString &folder = {})
        : world(Clock::Mode::ByHand, folder.isEmpty() ? _ownFolder.path() : folder)
        , stage(size)
        , touches(stage.root, size.width()) {
        world.frames.setRate(Frames::USUAL_RATE);
    }

    // Lets some frames go by.
    void tick(int count = 1);
    void tap(const Node &node) override;
    // The same by the names on the way to it, such as "content.okButton". Names between may be left out.
    void tap(const QByteArray &path) { tap(*find(path)); }
    void pressKey(int key, const QString &character = {}) override { press(key, character); }
    static void press(int key, const QString &character = {});
    void wait(double milliseconds) override { world.clock.advance(milliseconds); }
    // From one place to another in so many frames.
    void drag(QPointF from, QPointF to, int frames);

    const NodePtr &root() const override { return stage.root; }
    Node *find(const QByteArray &path) const;
    // The field that shows these words now.
    Text *text(const QString &words) const;
    bool says(const QString &words) const { return textsIn(stage.root).contains(words); }
    // What the texts in a node say, in the order in which they are drawn.
    static QStringList textsIn(const NodePtr &node);
    void savePicture(const QString &name) override;

    World world;
    Stage stage;
    Touches touches;
};
