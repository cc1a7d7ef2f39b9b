#pragma once
#include <QStringList>

// The people on a picture, as the social network reads them. Those whom it does not know, without an id, are left out.
QString photoTags(const QStringList &facebookIds);
