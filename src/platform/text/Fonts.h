#pragma once
#include "platform/text/TextFormat.h"

#include <QFont>

// The fonts of the game under the names that drawings and formats use.
namespace Fonts {

QFont font(const TextFormat &format);

}
