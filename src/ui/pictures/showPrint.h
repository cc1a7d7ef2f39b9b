#pragma once
#include "platform/display/Node.h"

// Puts a picture into a holder like a photo print, with a white border. It is as large as the room allows, and its
// middle lies on the holder's place.
void showPrint(Node &holder, const QImage &picture, QSizeF room);
