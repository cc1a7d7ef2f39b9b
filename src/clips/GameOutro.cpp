/*
 * Keeps the copied title in step with the real one, and picks where the timeline goes on by the
 * outcome and the kind of friend.
 */
#include "clips/GameOutro.h"

#include "platform/text/Text.h"

// The white copy of the title, which flashes over it.
void GameOutro::set(const QByteArray &part) {
    const Text &title = *child("titleBox")->child<Text>("textfield");
    Text &copy = *child(part)->child<Text>("textfield");
    TextFormat format = title.format();
    // Put into the format before it is applied, or the copy would take on the title's colour and
    // be no flash.
    format.color = copy.format().color;
    copy.setDefaultFormat(format);
    copy.setText(title.text());
}

void GameOutro::jump() {
    if (userHasWon)
        gotoAndPlay(friendIsFB ? "WhenYouWonFB" : "WhenYouWon");
    else
        gotoAndPlay(friendIsFB ? "WhenYouLostFB" : "WhenYouLost");
}
