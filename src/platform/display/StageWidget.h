#pragma once
#include "platform/display/Stage.h"
#include "platform/input/Touches.h"

#include <QPointerEvent>
#include <QWidget>

// The window on the stage: shows all of it, as large as it fits, and takes touches and keys for it.
class StageWidget final : public QWidget {
    Q_OBJECT
public:
    explicit StageWidget(Stage &stage);
    ~StageWidget() override;

    QSize sizeHint() const override { return _stage.size(); }
    QTransform stageToWidget() const;

Q_SIGNALS:
    // Where typing goes on. Android looks for a signal of this name, as its keyboards are told nothing by themselves.
    void cursorPositionChanged();

protected:
    bool event(QEvent *event) override;
    void paintEvent(QPaintEvent *event) override;

private:
    void drawFrame();
    // Where the stage shows, in pixels of the screen.
    QRect place() const;
    bool touch(const QPointerEvent &event);

    Stage &_stage;
    Touches _touches;
    SlotPtr _drawing, _typing;
};
