#pragma once
#include "platform/display/Stage.h"
#include "platform/input/Touches.h"

#include <QPointerEvent>
#include <QWidget>

// The window on the stage: shows all of it, as large as it fits, and takes touches and keys for it.
class StageWidget final : public QWidget {
public:
    explicit StageWidget(Stage &stage);
    ~StageWidget() override;

    QSize sizeHint() const override { return _stage.size(); }
    QTransform stageToWidget() const;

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
    SlotPtr _drawing;
};
