#pragma once
#include <QHash>
#include <QString>

using Texts = QHash<QString, QString>;

// Joins the files of one language, in the order of their names, into one table of texts by their keys:
//
//     <entries>
//     <entry><key>NEXT_BTN</key><translation>Next</translation></entry>
//     </entries>
//
// Of two entries with the same key the later one counts. What comes before a damage in a file is kept.
Texts readTextFiles(const QString &folder);
