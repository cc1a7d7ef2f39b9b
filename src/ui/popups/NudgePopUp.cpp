/*
 * Offers up to three preset messages, one in each slot of the panel. A tap closes the sheet and
 * then passes the chosen message to the chat controller.
 */
#include "ui/popups/NudgePopUp.h"

#include "logic/controller/ChatController.h"
#include "logic/Game.h"
#include "platform/text/TextFitting.h"
#include "ui/descendant.h"
#include "ui/fill.h"
#include "ui/onTap.h"

NudgePopUp::NudgePopUp(const QString &opponentId, const std::vector<PresetMessage> &messages)
    : BottomSheet("PopUpNudge") {
    fill(*_panel, {{"title", "NUDGE_BTN"}, {"description", "NUDGE_DESC"}});
    onTap(*_panel, "closeButton", [this] { close(); });
    constexpr size_t SLOTS = 3;
    for (size_t i = 0; i < SLOTS; ++i) {
        const QByteArray slot = "slot" + QByteArray::number(int(i));
        // With two messages the third slot is hidden; with four the last one isn't offered.
        if (i >= messages.size()) {
            _panel->child(slot)->visible = false;
            continue;
        }
        write(*_panel, slot + ".textfield", messages[i].text);
        verticalCenterTextfield(*descendant<Text>(*_panel, slot + ".textfield"));
        // Opponent and message are copied, as the inner callback runs when the sheet has gone.
        onTap(*_panel, slot, [this, opponentId, message = messages[i]] {
            close([=] { Game::instance().chatController->onNudgeMessageSelected(opponentId, message); });
        });
    }
}
