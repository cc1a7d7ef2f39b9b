/*
 * Sends Qt's test events to the real window, while `QTest::qWait` keeps the program's event loop
 * running between them. A tap starts from a node on the game's stage and is mapped to a point in
 * the widget. `wait` also looks over the texts on display.
 */
#include "program/MouseAndKeys.h"

#include "platform/display/StageWidget.h"
#include "support/GameStage.h"
#include "support/keepPicture.h"
#include "support/openSheet.h"
#include "util/UIUtils.h"

#include <QApplication>
#include <QPushButton>
#include <QRegularExpression>
#include <QTest>

namespace {

constexpr int SHORT_MOMENT = 80; // milliseconds; a finger stays on the glass for two frames

} // namespace

// The window has to exist already, as the first top-level widget; one of another type makes the
// cast throw.
MouseAndKeys::MouseAndKeys()
    : _window(dynamic_cast<StageWidget &>(*QApplication::topLevelWidgets().value(0))) {}

const NodePtr &MouseAndKeys::root() const {
    return UIUtils::stage();
}

void MouseAndKeys::tap(const Node &node) {
    const QPoint point = _window.stageToWidget().map(node.bounds(root().get()).center()).toPoint();
    QTest::mousePress(_window.windowHandle(), Qt::LeftButton, {}, point);
    QTest::qWait(SHORT_MOMENT);
    QTest::mouseRelease(_window.windowHandle(), Qt::LeftButton, {}, point);
}

void MouseAndKeys::pressKey(int key, const QString &character) {
    QTest::sendKeyEvent(QTest::Click, _window.windowHandle(), Qt::Key(key), character, {});
    QTest::qWait(SHORT_MOMENT);
}

void MouseAndKeys::wait(double milliseconds) {
    QTest::qWait(int(milliseconds));
    // Capitals or digits in at least two parts joined by underscores: `YES_BTN` is taken for a
    // key, `OK` is not.
    static const QRegularExpression key("^[A-Z0-9]+(_[A-Z0-9]+)+$");
    if (const QStringList missing = GameStage::textsIn(root()).filter(key); !missing.isEmpty()) {
        savePicture("Missing text");
        throw std::runtime_error("No text for " + missing.join(", ").toStdString());
    }
}

void MouseAndKeys::savePicture(const QString &name) {
    keepPicture(_window.grab().toImage(), name);
}

void MouseAndKeys::agree() {
    if (const QWidget *const window = openSheet())
        window->findChild<QPushButton *>()->click();
}

void MouseAndKeys::close() {
    _window.close();
}
