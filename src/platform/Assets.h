#pragma once
#include <QString>

// Where a file of the package lies, such as "sounds/win.wav".
QString assetPath(const QString &name);
