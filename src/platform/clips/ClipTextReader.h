#pragma once
#include "platform/clips/ClipData.h"
#include "platform/clips/svg/Style.h"

struct PlacedText {
    ClipText text;
    QPointF place; // of the upper left corner of its field
};
// Reads the <text> that the reader has just come to.
PlacedText readClipText(QXmlStreamReader &xml, const Style &style);
