#pragma once
#include <QString>

// The text with the value masked of every field whose name ends in "token" or "passwordHash", in JSON as in forms and
// addresses. Every log line goes through it; what is reported elsewhere needs it as well.
QString withoutSecrets(QString text);
