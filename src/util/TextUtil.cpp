#include "util/TextUtil.h"

#include "platform/device/DeviceFacts.h"

#include <QRegularExpression>

bool TextUtil::canForceLowerCase() {
    const DeviceFacts &device = DeviceFacts::instance();
    return !device.isAmazon() && device.osVersion <= QString("13"); // as texts, so that "8.1" is a later one
}

QString TextUtil::parseLogin(const QString &text) {
    static const QRegularExpression OTHERS("[^a-zA-Z0-9_]");
    return QString(text).remove(OTHERS);
}
