#pragma once
#include <QJsonObject>

class LumoMessage;

// The record of a message that a payload tells of: the known one of this id, else the existing one under this id, else
// a new one of the kind that the payload names. None for an unknown kind.
LumoMessage *messageOfKind(const QJsonObject &payload, const QString &id, LumoMessage *existing);
