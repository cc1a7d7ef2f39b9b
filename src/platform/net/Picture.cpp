#include "platform/net/Picture.h"

#include "platform/net/HttpTransport.h"

#include <QBuffer>
#include <QImageReader>

SlotPtr loadPicture(const QUrl &url, std::function<void(const QImage &, const QString &)> callback, int enough) {
    const HttpRequest request{.url = url, .largestAnswer = 16 << 20, .repeatIf = HttpRequest::hasFailed};
    return HttpTransport::instance().send(request, [callback = std::move(callback), enough](const HttpAnswer &answer) {
        const QImage picture = answer.succeeded() ? decodePicture(answer.body, enough) : QImage();
        callback(picture, picture.isNull() && answer.succeeded() ? "DecodeError" : answer.failure);
    });
}

QImage decodePicture(const QByteArray &bytes, int enough) {
    constexpr qint64 MOST_PIXELS = 4096 * 4096;
    QBuffer buffer;
    buffer.setData(bytes);
    buffer.open(QIODevice::ReadOnly);
    const QByteArray format = QImageReader::imageFormat(&buffer);
    // The rest of a JPEG that is cut off would be grey: its last part has to come to an end.
    const bool isWhole =
        format == "jpeg" ? bytes.lastIndexOf("\xff\xd9") > bytes.lastIndexOf("\xff\xda") : format == "png";
    QImageReader reader(&buffer, format);
    const QSize size = isWhole ? reader.size() : QSize();
    if (size.isEmpty() || qint64(size.width()) * size.height() > MOST_PIXELS)
        return {};
    if (enough != AS_IT_IS && std::min(size.width(), size.height()) > enough)
        reader.setScaledSize(size.scaled(enough, enough, Qt::KeepAspectRatioByExpanding));
    return reader.read();
}
