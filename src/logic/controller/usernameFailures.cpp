/*
 * Groups the error codes that can refuse a name into failures, each with the keys of a popup's
 * title and text. Too long and too short share one text, as do taken and reserved; only
 * `NOT_AVAILABLE` has a different title.
 */
#include "logic/controller/usernameFailures.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/services/account/LumoSdkFeedback.h"

std::vector<Failure> usernameFailures() {
    const QString title = "USERNAME_INVALID_POPUP_TITLE";
    return {
        {{LumoSdkFeedback::USERNAME_TOO_LONG_ERROR, LumoSdkFeedback::USERNAME_TOO_SHORT_ERROR},
         title,
         "USERNAME_INVALID_LENGTH_ERROR"},
        {{LumoSdkFeedback::ALREADY_TAKEN, LumoSdkFeedback::USERNAME_LUMO__RESERVED_ERROR},
         title,
         "USERNAME_TAKEN_ERROR"},
        {{LumoSdkFeedback::USERNAME_DEFAULT_FORMAT_ERROR}, title, "USERNAME_INVALID_CHARACTERS_ERROR"},
        {{LumoSdkFeedback::USERNAME_FIRST_CHARACTER_ERROR}, title, "USERNAME_LEADING_LETTER_ERROR"},
        {{LumoSdkErrors::NOT_AVAILABLE}, "UPDATE_ERROR_POPUP_TITLE", "LOGIN_TAKEN_ERROR_POPUP_BODY"},
    };
}
