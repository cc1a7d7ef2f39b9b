#pragma once
#include <QString>

// Keeps what left the phone, a line each, in phone.log beside the player's data. Nothing secret goes in.
void noteSent(const QString &service, const QString &what);
