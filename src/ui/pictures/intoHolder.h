#pragma once
#include "logic/pictures/PictureManager.h"
#include "platform/display/Node.h"

// For a picture that is asked for now: shows it in an empty part of a clip as soon as it comes, unless that has been
// given another one by then, as rows of lists are.
//
//     PictureManager::loadImage(playlist.picUrl, intoHolder(*row.child("picture"), {120, 120}));
PictureManager::Callback intoHolder(Node &holder, QSizeF size);
