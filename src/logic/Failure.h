#pragma once
#include "logic/Popups.h"

#include <optional>
#include <QStringList>

class ICurrentScreen;

// What the player is told when something fails in this way, and what comes next.
struct Failure {
    QStringList codes;                 // none: any other code
    QString title = {}, body = {};     // keys of texts; without a title nothing is shown
    Callback next = {};                // after "OK" or "Yes", or at once when nothing is shown
    std::optional<Callback> onNo = {}; // makes it a question
};

// Does what the first row says that fits the code:
//
//     showFailure(screens, code, {
//         {{"INVALID_EMAIL"}, "INVALID_EMAIL_POPUP_TITLE", "INVALID_EMAIL_POPUP_BODY", enableForm},
//         {{"CANCELLED_BY_USER"}},
//         {{}, "SERVER_ERROR_POPUP_TITLE", "SERVER_ERROR_POPUP_BODY", logOut},
//     });
void showFailure(ICurrentScreen &screen, const QString &code, const std::vector<Failure> &table);
