#pragma once
#include "platform/display/Tint.h"

#include <QByteArray>
#include <QColor>
#include <QString>

// What the choices of a question name decides how the question looks.
struct QuestionLook {
    QByteArray answers, progressBar; // drawings
    Tint ground;
    QString removeTwoKey;
    // For beginners, once the clip has ended
    QString hintKey;
    QColor hintColor, glowColor;

    static const QuestionLook &of(const QString &questionType);
};
