#include "ui/screens/interstitials/openFacebookPage.h"

#include "logic/Game.h"
#include "logic/screens/ICurrentScreen.h"
#include "platform/bridges/NativeCapabilities.h"

void openFacebookPage(const QString &id) {
    if (id.isEmpty())
        Game::instance().currentScreen.comingSoon("Facebook");
    else
        NativeCapabilities::instance().redirectToPageId(id);
}
