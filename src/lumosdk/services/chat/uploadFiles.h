#pragma once
#include "lumosdk/utils/Future.h"

class LumoDataMessage;

// Brings the files of a message to where the platform wants them, the preview before the content. Succeeds with what
// the storage answers to the content.
Future<QJsonObject> uploadFiles(const LumoDataMessage &message, const QJsonObject &places,
                                const std::function<void(double)> &onProgress);
