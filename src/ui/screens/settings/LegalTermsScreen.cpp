/*
 * Shows the version of the app and three web addresses, which are both the text of their links and
 * what a tap opens. Everything is set up in the constructor.
 */
#include "ui/screens/settings/LegalTermsScreen.h"

#include "clips/Clips.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/texts/TranslationManager.h"
#include "platform/device/AddressGate.h"
#include "ui/fill.h"
#include "ui/onTap.h"

LegalTermsScreen::LegalTermsScreen()
    : PageScreen("MoreHeader") {
    setTitle("LEGAL_TERMS_TITLE");
    const auto view = Clips::make("LegalTerms");
    _content->add(view);
    fill(*view, {{"privacyLabel", "PRIVACY_LABEL"}, {"supportLabel", "SUPPORT_LABEL"}, {"tosLabel", "TOS_LABEL"}});
    // The name of the premium edition is the same in all languages; that of the free one is
    // translated.
    const QString edition = GameConstants::instance().isPremium ? "Plus" : TranslationManager::getText("EDITION_FREE");
    write(*view, "versionTexfield",
          TranslationManager::getText("VERSION_LABEL") + ' ' + Game::instance().appVersion + ' ' + edition);
    const std::pair<QByteArray, Setting> links[]{{"privacyLink", Setting("PRIVACY_POLICY_URL")},
                                                 {"supportLink", Setting("HELP_URL")},
                                                 {"tosLink", Setting("TOS_URL")}};
    for (const auto &[link, setting] : links) {
        // Read from the setting once, so the address shown is the one opened. The handler copies
        // it, as this variable ends with the loop's turn.
        const QString address = setting;
        write(*view, link + ".textfield", address);
        onTap(*view, link, [address] { AddressGate::instance().open(address); });
    }
}
