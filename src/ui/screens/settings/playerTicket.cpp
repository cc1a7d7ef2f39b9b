/*
 * Puts the player's name, VIP line and picture on the ticket of a page. The plain ticket passes
 * over a VIP line or picture slot that the view lacks; the account ticket builds on it, but needs
 * them both.
 */
#include "ui/screens/settings/playerTicket.h"

#include "logic/Game.h"
#include "ui/descendant.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/widgets/vipStatus.h"
#include "ui/writeName.h"

void showPlayerTicket(Context &scope, Clip &view, const QByteArray &picture, const QString &name) {
    writeName(view, "userName", name);
    if (auto *const line = descendant<Clip>(view, "vipStatus"))
        registerVipMobileStatus(scope, *line);
    if (auto *const slot = descendant<Clip>(view, picture))
        PlayerPicture::ofUser().showIn(*slot);
}

void showAccountTicket(Context &scope, Clip &view, const QString &name) {
    const QByteArray picture = "userImage";
    showPlayerTicket(scope, view, picture, name);
    Node &line = *descendant(view, "vipStatus.title"), &field = *view.child("userName");
    line.visible = Game::instance().isCurrentUserVip();
    // Without the VIP line the name moves to the middle of the picture's height: a picture at 10,
    // 100 high, puts a name 40 high at 40.
    if (!line.visible)
        field.y = view.child(picture)->y + (view.child(picture)->height() - field.height()) / 2;
}
