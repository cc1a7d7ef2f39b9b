#include "ui/screens/interstitials/openFacebookPage.h"

#include "logic/openOutside.h"
#include "platform/bridges/NativeCapabilities.h"

void openFacebookPage(const QString &id) {
    if (id.isEmpty())
        openOutside({}, "Facebook"); // says that it is not there
    else
        NativeCapabilities::instance().redirectToPageId(id);
}
