#include "platform/display/Effects.h"

#include <cmath>
#include <QPainter>
#include <span>
#include <vector>

namespace {

// Three passes of a moving mean come close to a real blur.
void blurLine(uchar *pixels, int count, qsizetype step, int radius, std::vector<uchar> &line) {
    const int width = 2 * radius + 1;
    for (int pass = 0; pass < 3; ++pass) {
        for (int i = 0; i < count; ++i)
            line[size_t(i)] = pixels[i * step];
        const auto at = [&](int i) { return i >= 0 && i < count ? line[size_t(i)] : 0; };
        int sum = 0;
        for (int i = -radius; i <= radius; ++i)
            sum += at(i);
        for (int i = 0; i < count; ++i) {
            pixels[i * step] = uchar(sum / width);
            sum += at(i + radius + 1) - at(i - radius);
        }
    }
}

void blur(QImage &shade, int radius) {
    std::vector<uchar> line(size_t(std::max(shade.width(), shade.height())));
    uchar *pixels = shade.bits();
    const qsizetype stride = shade.bytesPerLine();
    for (int y = 0; y < shade.height(); ++y)
        blurLine(pixels + y * stride, shade.width(), 1, radius, line);
    for (int x = 0; x < shade.width(); ++x)
        blurLine(pixels + x, shade.height(), stride, radius, line);
}

QImage coloured(const QImage &shade, const Glow &glow) {
    std::array<QRgb, 256> colours;
    for (int i = 0; i < 256; ++i) {
        QColor colour = glow.color;
        colour.setAlpha(std::clamp(int(i * glow.strength * colour.alphaF()), 0, 255));
        colours[size_t(i)] = qPremultiply(colour.rgba());
    }
    QImage result(shade.size(), QImage::Format_ARGB32_Premultiplied);
    for (int y = 0; y < shade.height(); ++y) {
        const uchar *from = shade.constScanLine(y);
        auto *to = reinterpret_cast<QRgb *>(result.scanLine(y));
        std::transform(from, from + shade.width(), to, [&](uchar alpha) { return colours[alpha]; });
    }
    return result;
}

} // namespace

void Effects::apply(const Tint &tint, QImage &picture) {
    std::array<std::array<int, 256>, 4> channels;
    for (size_t i = 0; i < channels.size(); ++i)
        for (int value = 0; value < 256; ++value)
            channels[i][size_t(value)] =
                std::clamp(int(std::lround(float(value) * tint.factor[i] + tint.offset[i])), 0, 255);
    const auto &[red, green, blue, alpha] = channels;

    picture.convertTo(QImage::Format_ARGB32);
    for (int y = 0; y < picture.height(); ++y) {
        auto *line = reinterpret_cast<QRgb *>(picture.scanLine(y));
        for (QRgb &pixel : std::span(line, size_t(picture.width()))) {
            if (qAlpha(pixel) == 0)
                continue;
            size_t r = size_t(qRed(pixel)), g = size_t(qGreen(pixel)), b = size_t(qBlue(pixel));
            if (tint.isGrey)
                r = g = b = (r + g + b) / 3;
            pixel = qRgba(red[r], green[g], blue[b], alpha[size_t(qAlpha(pixel))]);
        }
    }
    picture.convertTo(QImage::Format_ARGB32_Premultiplied);
}

void Effects::apply(const Glow &glow, QImage &picture, double scale) {
    const double radius = glow.blur * scale / 2;
    // A soft thing needs few pixels, and the cost falls with the square of the step.
    const int step = std::clamp(int(radius / 4), 1, 8);
    const QSize small = (picture.size() + QSize(step - 1, step - 1)) / step;
    QImage shade = picture.scaled(small, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    shade.convertTo(QImage::Format_Alpha8);
    if (const int reach = int(std::lround(radius / step)); reach > 0)
        blur(shade, reach);

    QImage result(picture.size(), QImage::Format_ARGB32_Premultiplied);
    result.fill(Qt::transparent);
    QPainter painter(&result);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    painter.drawImage(QRectF(glow.offset * scale, QSizeF(picture.size())), coloured(shade, glow));
    painter.drawImage(0, 0, picture);
    painter.end();
    picture = result;
}

// Qt's own mode clamps the sum before it applies the opacity, which dulls the light.
void Effects::addLight(QImage &to, QPoint place, const QImage &light, QRect part, float alpha) {
    const auto factor = quint16(std::lround(alpha * 256)); // 16 bits are enough, and quicker
    for (int y = 0; y < part.height(); ++y) {
        const uchar *from = light.constScanLine(part.y() + y) + 4 * part.x();
        // A painter is at work on the picture, so its pixels must stay where they are.
        auto *pixels = const_cast<uchar *>(to.constScanLine(place.y() + y)) + 4 * place.x();
        for (int i = 0; i < 4 * part.width(); ++i)
            pixels[i] = uchar(std::min<quint16>(255, quint16(pixels[i] + (quint16(from[i] * factor) >> 8))));
    }
}
