#pragma once
#include "platform/display/Node.h"

// Writes the texts of a clip in the player's language, each as large as it fits into its field.
//
//     fill(*_panel, {{"title", "CHALLENGE_LIMIT"},
//                    {"limit", "REACHED_CHALLENGE_LIMIT", "{limit}", QString::number(limit)},
//                    {"okButton.textfield", "OK_BTN"}});
struct Label {
    QByteArray part; // as in `descendant`
    QString key;
    QString placeholder = {}, replacement = {};
};
void fill(Node &clip, std::initializer_list<Label> labels);

// The same for texts that are in no language of their own, such as names.
void write(Node &clip, const QByteArray &part, const QString &text);
