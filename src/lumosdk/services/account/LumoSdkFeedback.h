#pragma once

// What is said about a name or an address while it is typed.
struct LumoSdkFeedback {
    static constexpr auto NO_FEEDBACK = "noFeedback";
    static constexpr auto LOADING = "loading";
    static constexpr auto SUCCESS = "success";
    static constexpr auto SERVER_ERROR = "serverError";
    static constexpr auto USERNAME_DEFAULT_FORMAT_ERROR = "usernameDefaultFormatError";
    static constexpr auto USERNAME_LUMO__RESERVED_ERROR = "usernameLumo_ReservedError";
    static constexpr auto USERNAME_FIRST_CHARACTER_ERROR = "usernameFirstCharacterError";
    static constexpr auto USERNAME_TOO_SHORT_ERROR = "usernameTooShort";
    static constexpr auto USERNAME_TOO_LONG_ERROR = "usernameTooLong";
    static constexpr auto USERNAME_ALREADY_CHANGED_ERROR = "usernameAlreadyChangedError";
    static constexpr auto ALREADY_TAKEN = "ALREADY_TAKEN";
};
