#include "lumosdk/services/login/LumoPasswordUtil.h"

#include "lumosdk/core/Lumo.h"
#include "platform/data/Digest.h"

QString LumoPasswordUtil::hash(const QString &password) {
    return digest(password + Lumo::settings().passwordSuffix, QCryptographicHash::Sha256);
}
