#pragma once
#include "platform/text/Text.h"

// A field that code makes, for widgets without a drawing.
std::shared_ptr<Text> textField(const TextFormat &format, QRectF place, const QString &text);
