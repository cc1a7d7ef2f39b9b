/*
 * Drives a stage without a window: input goes straight to `Touches` and `Keyboard`, and time moves
 * only when the clock is advanced. Nodes are found by name or by the words they show, and a search
 * that fails throws, so callers of `find` and `text` get no null.
 */
#include "support/GameStage.h"

#include "platform/input/Keyboard.h"
#include "platform/text/Text.h"
#include "support/keepPicture.h"

#include <QKeyEvent>
#include <stdexcept>

namespace {

// Depth first, and the first match wins. For "content.okButton" a child called "content" cuts the
// path to "okButton" for its own branch; other children are searched with the whole path.
Node *findIn(const Node &node, const QByteArrayList &path) {
    for (const NodePtr &child : node.children()) {
        const bool isNext = child->name == path.first();
        if (isNext && path.size() == 1)
            return child.get();
        if (Node *const found = findIn(*child, isNext ? path.mid(1) : path))
            return found;
    }
    return nullptr;
}

void collectTexts(Node &node, std::vector<Text *> &texts) {
    // A hidden node hides its whole branch, even children that are shown themselves.
    if (!node.isShown())
        return;
    if (auto *const text = dynamic_cast<Text *>(&node); text && !text->text().isEmpty())
        texts.push_back(text);
    for (const NodePtr &child : node.children())
        collectTexts(*child, texts);
}

} // namespace

void GameStage::tick(int count) {
    for (int i = 0; i < count; ++i)
        world.clock.advance(1000 / Frames::USUAL_RATE);
}

void GameStage::tap(const Node &node) {
    const QPointF middle = node.bounds(stage.root.get()).center();
    touches.press(middle);
    // Lets a frame pass with the finger down, before it is lifted.
    tick();
    touches.release(middle);
}

void GameStage::press(int key, const QString &character) {
    for (const QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease}) {
        QKeyEvent event(type, key, {}, character);
        Keyboard::instance().handle(event);
    }
}

void GameStage::drag(QPointF from, QPointF to, int frames) {
    constexpr int MOVES_A_FRAME = 5; // as often as a device tells of a finger
    const int moves = frames * MOVES_A_FRAME;
    touches.press(from);
    for (int i = 1; i <= moves; ++i) {
        touches.move(from + (to - from) * i / moves);
        // A fifth of a frame for each move, so 2 frames make 10 moves and take as long as two
        // calls of `tick`.
        world.clock.advance(1000 / Frames::USUAL_RATE / MOVES_A_FRAME);
    }
    touches.release(to);
}

Node *GameStage::find(const QByteArray &path) const {
    if (Node *const found = findIn(*stage.root, path.split('.')))
        return found;
    throw std::runtime_error("Nothing on the stage is called " + path.toStdString());
}

Text *GameStage::text(const QString &words) const {
    std::vector<Text *> texts;
    collectTexts(*stage.root, texts);
    for (Text *const text : texts)
        if (text->text() == words)
            return text;
    throw std::runtime_error("Nothing on the stage says " + words.toStdString());
}

QStringList GameStage::textsIn(const NodePtr &node) {
    std::vector<Text *> texts;
    collectTexts(*node, texts);
    QStringList words;
    for (const Text *const text : texts)
        words << text->text();
    return words;
}

void GameStage::savePicture(const QString &name) {
    stage.draw();
    keepPicture(stage.frame(), name);
}
