/*
 * Lays out one player's picture on a stage of any size, with a way to close it and, for somebody
 * else's, a button to report them. The constructor builds everything at once, and what is added
 * later lies on top: background, framed picture, close button, report button. After that only the
 * report button changes. A tap on it puts it into a waiting state, and the answer from
 * ProfileController either gives it back for another try or turns it into a mark that the report
 * was sent.
 */
#include "ui/screens/people/BigProfilePictureScreen.h"

#include "clips/Clips.h"
#include "logic/controller/ProfileController.h"
#include "logic/Game.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/core/Lumo.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/text/Text.h"
#include "ui/backKey.h"
#include "ui/fill.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "ui/pictures/intoHolder.h"
#include "ui/widgets/setWaiting.h"
#include "util/UIUtils.h"

BigProfilePictureScreen::BigProfilePictureScreen(const QString &facebookId)
    : _facebookId(facebookId) {
    constexpr double EDGE = 5;
    add(MobileUIUtils::createDefaultBackground());
    addPicture();
    const auto closeButton = Clips::make("CloseButtonInterstitial");
    closeButton->name = "closeButton";
    closeButton->x = closeButton->y = EDGE;
    closeButton->scaleX = closeButton->scaleY = UIUtils::scaleRatio();
    closeButton->on(Event::CLICK, [this] { goBack(); });
    add(closeButton);
    // An empty id, or the user's own, gets no report button. _reportButton then stays null, which
    // is harmless because report() is reached only by a tap on that button.
    if (!facebookId.isEmpty() && facebookId != Game::instance().getUser()->facebookId)
        addReportButton();
}

void BigProfilePictureScreen::refresh() {
    registerBackButtonForAndroid(_context, [this] { goBack(); });
}

void BigProfilePictureScreen::addPicture() {
    constexpr double SIZE = 592, BORDER = 9;
    constexpr auto LARGE_EDITION = "?type=large";
    const auto frame = addNew<Shape>();
    frame->draw(rectangle({0, 0, SIZE + 2 * BORDER, SIZE + 2 * BORDER}, 6), Qt::white);
    // The frame is measured and centred while it is still empty, so neither the placeholder nor
    // the loaded picture has a say in where it stands. Before scaling each side is 592 + 2 * 9 =
    // 610.
    frame->scaleX = frame->scaleY = UIUtils::scaleRatio();
    frame->x = (UIUtils::stageWidth() - frame->width()) / 2;
    frame->y = (UIUtils::stageHeight() - frame->height()) / 2;
    const auto nobody = Clips::make("MaskedDefaultPicture");
    nobody->setWidth(SIZE);
    nobody->setHeight(SIZE);
    frame->add(nobody);
    // Added after the placeholder, so the loaded image covers it. With an empty id nothing is
    // loaded and the placeholder stays in view.
    const auto picture = frame->addNew<Node>();
    nobody->x = nobody->y = picture->x = picture->y = BORDER;
    if (!_facebookId.isEmpty())
        PictureManager::loadImage(Lumo::settings().facebookPicture(_facebookId) + LARGE_EDITION,
                                  intoHolder(*picture, {SIZE, SIZE}));
}

void BigProfilePictureScreen::addReportButton() {
    constexpr double DISTANCE = 20;
    _reportButton = Clips::make("ReportUserButton");
    _reportButton->name = "reportButton";
    _reportButton->scaleX = _reportButton->scaleY = UIUtils::scaleRatio();
    _reportButton->x = (UIUtils::stageWidth() - _reportButton->width()) / 2;
    _reportButton->y = UIUtils::stageHeight() - DISTANCE - _reportButton->height();
    _reportButton->child("checkMark")->visible = false;
    fill(*_reportButton, {{"textfield", "DELETE_USER_REPORT"}});
    onTap(*_reportButton, "", [this] { report(); });
    add(_reportButton);
}

void BigProfilePictureScreen::report() {
    constexpr double GAP = 8;
    const auto showAnswer = [this](bool isSent) {
        // Runs for both outcomes: the waiting sign goes and the text that report() has hidden
        // comes back. Only a failure also returns the button to its normal frame and lets it take
        // touches again.
        setWaiting(*_reportButton, false);
        _reportButton->child("textfield")->visible = true;
        if (!isSent) { // the player may try again
            _reportButton->gotoAndStop("normal");
            _reportButton->takesTouches = true;
            return Game::instance().showErrorPopup({}, TranslationManager::getText("TRY_AGAIN_LATER_ERROR_POPUP_BODY"));
        }
        // The new text has to be in place before the mark is positioned, since textWidth() is read
        // from it.
        fill(*_reportButton, {{"textfield", "USER_REPORTED_LABEL"}});
        const Text &label = *_reportButton->child<Text>("textfield");
        Node &mark = *_reportButton->child("checkMark");
        mark.visible = true;
        // Takes the text as centred in its field and puts the mark GAP to the left of it. With
        // label.x 20, width 200, text 120 and a mark of 24 the text begins at 60 and the mark at
        // 20 + 40 - 8 - 24 = 28, so it ends at 52.
        mark.x = label.x + (label.width() - label.textWidth()) / 2 - GAP - mark.width();
    };
    _reportButton->child("textfield")->visible = false;
    setWaiting(*_reportButton, true);
    // The answer uses this and comes later, so it is passed through _context.guard and not handed
    // over bare.
    Game::instance().profileController->reportProfile(_facebookId, _context.guard(showAnswer));
}
