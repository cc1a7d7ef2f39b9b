#include "util/TextUtil.h"

#include <QRegularExpression>

QString TextUtil::parseLogin(const QString &text) {
    static const QRegularExpression OTHERS("[^a-zA-Z0-9_]");
    return QString(text).remove(OTHERS);
}
