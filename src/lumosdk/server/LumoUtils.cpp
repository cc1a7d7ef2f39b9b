/*
 * Checks the form of typed contact data with patterns that have to match the whole text.
 */
#include "lumosdk/server/LumoUtils.h"

#include <QRegularExpression>

static bool matches(const QString &text, const QString &pattern) {
    return QRegularExpression(QRegularExpression::anchoredPattern(pattern)).match(text).hasMatch();
}

bool LumoUtils::isValidEmailAddress(const QString &text) {
    return matches(text, R"([A-Za-z0-9].*@[A-Za-z0-9].*\.\w{2,})");
}

// The plus is not among the three characters required, so "+12" fails and "+123" passes.
bool LumoUtils::isValidPhoneNumber(const QString &text) {
    return matches(text, R"(\+?[0-9 ()-]{3,})");
}
