#include "platform/display/Stage.h"

Stage::Stage()
    : root(std::make_shared<Node>()) {
    root->setOnStage(true);
}

QImage Node::picture(const QTransform &transform, QSize size) const {
    QImage image(size, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    painter.setTransform(transform);
    paint(painter);
    return image;
}
