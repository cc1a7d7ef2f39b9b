#include "platform/display/Effects.h"

#include "platform/display/copyPicture.h"
#include "platform/display/fill/manyAtOnce.h"

#include <cmath>
#include <numeric>
#include <QPainter>
#include <span>
#include <vector>

namespace {

// Three passes of a moving mean come close to a real blur.
void blurLines(uchar *pixels, int lines, qsizetype nextLine, int count, qsizetype step, int radius) {
    constexpr int ONE = 1 << 20;
    const int width = 2 * radius + 1, share = ONE / width + 1; // to multiply is quicker than to divide
    std::vector<uchar> line(size_t(count + 2 * radius));       // with nothing before and behind it
    for (; lines > 0; --lines, pixels += nextLine)
        for (int pass = 0; pass < 3; ++pass) {
            for (int i = 0; i < count; ++i)
                line[size_t(radius + i)] = pixels[i * step];
            int sum = std::accumulate(line.begin(), line.begin() + 2 * radius, 0);
            for (int i = 0; i < count; ++i) {
                sum += line[size_t(i + 2 * radius)];
                pixels[i * step] = uchar(sum * share / ONE);
                sum -= line[size_t(i)];
            }
        }
}

void blur(QImage &shade, int radius) {
    uchar *pixels = shade.bits();
    const qsizetype stride = shade.bytesPerLine();
    blurLines(pixels, shade.height(), stride, shade.width(), 1, radius);
    blurLines(pixels, shade.width(), 1, shade.height(), stride, radius);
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

// The colours stay multiplied with their opacity all the way, so that nothing has to be divided by it.
MANY_AT_ONCE void tintMany(const Tint &tint, QRgb *pixels, int count) {
    constexpr int ONE = 1 << 16, HALF = ONE / 2;
    const auto fixed = [](float factor) { return int(std::lround(factor * ONE)); };
    const int third = tint.isGrey ? ONE / 3 + 1 : 0, own = tint.isGrey ? 0 : 1;
    const std::array factor{fixed(tint.factor[0]), fixed(tint.factor[1]), fixed(tint.factor[2])};
    const std::array offset{fixed(tint.offset[0] / 255), fixed(tint.offset[1] / 255), fixed(tint.offset[2] / 255)};
    for (int i = 0; i < count; ++i) {
        const int alpha = int(pixels[i] >> 24), red = int(pixels[i] >> 16 & 255), green = int(pixels[i] >> 8 & 255),
                  blue = int(pixels[i] & 255);
        const int grey = (red + green + blue) * third >> 16;
        const auto tinted = [&](int value, size_t channel) {
            const int color = ((value * own + grey) * factor[channel] + alpha * offset[channel] + HALF) >> 16;
            return QRgb(std::min(std::max(color, 0), alpha));
        };
        pixels[i] = QRgb(alpha) << 24 | tinted(red, 0) << 16 | tinted(green, 1) << 8 | tinted(blue, 2);
    }
}

} // namespace

void Effects::apply(const Tint &tint, QImage &picture) {
    for (int y = 0; y < picture.height(); ++y)
        tintMany(tint, reinterpret_cast<QRgb *>(picture.scanLine(y)), picture.width());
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
    const QImage light = coloured(shade, glow);
    forStrips(result.rect(), [&](QRect strip) {
        painter.setClipRect(strip);
        painter.drawImage(QRectF(glow.offset * scale, QSizeF(picture.size())), light);
        painter.drawImage(strip.topLeft(), picture, strip);
    });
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
