/*
 * Tells from the device whether typed text is corrected, and strips names of other characters.
 */
#include "util/TextUtil.h"

#include "platform/device/DeviceFacts.h"

#include <QRegularExpression>

bool TextUtil::canForceLowerCase() {
    const DeviceFacts &device = DeviceFacts::instance();
    return !device.isAmazon() && device.osVersion <= QString("13"); // as texts, so that "8.1" is a later one
}

QString TextUtil::parseLogin(const QString &text) {
    // The pattern becomes [^a-zA-Z_0-9], so "Ann B!" is turned into "AnnB".
    static const QRegularExpression OTHERS(QString("[^%1]").arg(USERNAME_CHARACTERS));
    return QString(text).remove(OTHERS);
}
