#pragma once
#include <QString>

// A text that was cut to some length, without the half of a character (an emoji) that may be left at its end.
inline QString wholeCharacters(QString text) {
    if (!text.isEmpty() && text.back().isHighSurrogate())
        text.chop(1);
    return text;
}
