/*
 * Reads the list of permitted requests once, then checks the method, path and field names of each
 * request against it, but not the values.
 */
#include "Contract.h"

#include <QFile>

namespace backend {

namespace {

const QStringList ALWAYS_POSSIBLE{"v",     "version",  "clientVersion", "apiVersion", "authToken",
                                  "appId", "deviceId", "deviceIds",     "deviceType", "deviceOSVersion"};

} // namespace

Contract::Contract() {
    QFile file(BACKEND_FOLDER "/data/requests.txt");
    // qFatal ends the program, as without the list every request would be a breach.
    if (!file.open(QIODevice::ReadOnly))
        qFatal("%s can't be read: %s", qPrintable(file.fileName()), qPrintable(file.errorString()));
    for (const QString &line : QString::fromUtf8(file.readAll()).split('\n')) {
        QStringList words = line.simplified().split(' ');
        if (words.size() < 2 || line.startsWith('#'))
            continue;
        const QString method = words.takeFirst(), path = words.takeFirst();
        Fields &fields = _requests[method + ' ' + path];
        // "GET user/data/ userId page?" needs userId and may have page. If a request is listed
        // twice, its fields are added up.
        for (const QString &word : words)
            word.endsWith('?') ? fields.possible << word.chopped(1) : fields.needed << word;
    }
}

QString Contract::breach(const QString &request, const QStringList &fields) const {
    const auto found = _requests.find(request);
    if (found == _requests.end())
        return "there is no such request";
    const auto &[needed, possible] = found->second;
    // Missing fields are looked for first, and only the first breach is reported.
    for (const QString &field : needed)
        if (!fields.contains(field))
            return "it lacks " + field;
    for (const QString &field : fields)
        if (!(needed + possible + ALWAYS_POSSIBLE).contains(field))
            return "it has no field " + field;
    return {};
}

} // namespace backend
