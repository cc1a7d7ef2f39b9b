/*
 * Shows one web page within the game. The address given decides the title, a clip in the middle of
 * the stage holds the text field, and the HTTP answer fills that field once it comes.
 */
#include "ui/screens/settings/PrivacyTermsScreen.h"

#include "clips/Clips.h"
#include "logic/GameConstants.h"
#include "platform/net/HttpTransport.h"
#include "platform/text/HtmlPage.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "util/UIUtils.h"

PrivacyTermsScreen::PrivacyTermsScreen(const QString &address)
    : PageScreen("MoreHeader") {
    constexpr double EDGE = 10;
    // Only an address equal to this one gets the title of the terms; another address counts as the
    // privacy policy.
    const QString terms = GameConstants::SHARE_ROOT_URL.value() + GameConstants::TERMS_OF_USE_CONTENT_URL;
    setTitle(address == terms ? "TOS_LABEL" : "PRIVACY_POLICY");

    const auto view = Clips::make("TermsPrivacyScreen");
    view->x = UIUtils::stageWidth() / 2.;
    view->y = UIUtils::stageHeight() / 2.;
    view->scaleX = view->scaleY = UIUtils::scaleRatio();
    add(view);
    fill(*view, {{"acceptButton.textfield", "AGREE_BTN"}});
    onTap(*view, "acceptButton", [this] { goBack(); });

    Node &frame = *view->child("container");
    // The edge is taken off on both sides: a frame 500 wide gives a page 480 wide, which begins at
    // 10.
    const QSizeF size = frame.bounds().size() - 2 * QSizeF(EDGE, EDGE);
    const auto page =
        frame.addNew<HtmlPage>(size, TextFormat{.font = "Sansation Regular", .size = 24, .color = "#321B29"});
    page->x = page->y = EDGE;
    HttpTransport::instance().send({.url = address}, _context.guard([page = page.get()](const HttpAnswer &answer) {
        // After a failed request the page stays blank, and the button still leads back.
        if (answer.succeeded())
            page->setHtml(answer.text());
    }));
}
