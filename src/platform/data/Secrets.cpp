#include "platform/data/Secrets.h"

#include <QRegularExpression>

QString withoutSecrets(QString text) {
    static constexpr auto OPTIONS =
        QRegularExpression::CaseInsensitiveOption | QRegularExpression::DotMatchesEverythingOption;
    // A value ends with the kind of quote that it began with, which is an escaped one in JSON within JSON,
    // or with the text, when an answer was cut off.
    static const QRegularExpression json(
        R"re(((?:token|passwordhash)\\*"\s*:\s*)(?:(\\*")(?:(?!(?<!\\)\2).)*+|[^\s,}\]]++))re", OPTIONS);
    static const QRegularExpression form(R"re(((?:token|passwordhash)=)[^&\s]++)re", OPTIONS);
    return text.replace(json, R"(\1\2***)").replace(form, R"(\1***)");
}
