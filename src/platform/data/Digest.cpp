/*
 * Hashes one byte for each UTF-16 unit, so "€" (U+20AC) goes in as AC.
 */
#include "platform/data/Digest.h"

QString digest(const QString &text, QCryptographicHash::Algorithm algorithm) {
    QByteArray bytes;
    for (const QChar character : text)
        bytes += char(character.cell());
    return QString::fromLatin1(QCryptographicHash::hash(bytes, algorithm).toHex());
}
