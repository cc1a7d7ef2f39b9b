#include "clips/GameIntro.h"

void GameIntro::set(const QByteArray &what) {
    if (what == "showLoadingWheel")
        showLoadingWheel = false;
    else if (Node *const part = child(what)) // the wheel, as it comes in
        part->visible = showLoadingWheel;
}
