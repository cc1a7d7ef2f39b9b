/*
 * Names the error codes as string constants, so that code which fails an operation and code which
 * handles the failure use the same text. The text is what counts, not the constant's name, and for
 * some the two differ. Compare whole texts: "USER_ALREADY_EXISTS" is also the end of
 * "UNVERIFIED_USER_ALREADY_EXISTS". The constants are plain character pointers, so comparing two
 * of them with == compares addresses; one side has to be a QString or the like.
 */
#pragma once

// The codes with which the platform's operations fail: made by the SDK, or sent by the server.
// Others may come; callers treat them as a general failure.
struct LumoSdkErrors {
    static constexpr auto DEPRECATED_API_VERSION = "DEPRECATED_API_VERSION";
    // The text has a suffix that the name lacks. NOT_CONNECTED_TO_FACEBOOK is a code of its own
    // and does not match it.
    static constexpr auto NOT_CONNECTED = "NOT_CONNECTED_ERROR";
    static constexpr auto IO_ERROR = "ioError"; // the connection failed or the server answered with an HTTP error
    static constexpr auto AUTHENTICATION_FAILED = "AUTHENTICATION_FAILED";
    static constexpr auto UNKNOWN_USER = "UNKNOWN_USER";
    static constexpr auto SERVER_ERROR = "SERVER_ERROR";
    static constexpr auto INVALID_INPUT = "INVALID_INPUT";
    static constexpr auto REQUEST_TIMEOUT = "REQUEST_TIMEOUT";
    static constexpr auto REQUEST_PURGED = "REQUEST_PURGED"; // the answer came after a log-out and was dropped

    static constexpr auto INVALID_EMAIL = "INVALID_EMAIL";
    static constexpr auto INVALID_PHONE_NUMBER = "INVALID_PHONE_NUMBER";
    static constexpr auto INVALID_VERIFICATION_CODE = "INVALID_VERIFICATION_CODE";
    static constexpr auto USER_ALREADY_EXISTS = "USER_ALREADY_EXISTS";
    // The text is shorter than the name, so search logs for "ALREADY_TAKEN".
    static constexpr auto USERNAME_ALREADY_TAKEN = "ALREADY_TAKEN";
    static constexpr auto UNVERIFIED_USER_ALREADY_EXISTS = "UNVERIFIED_USER_ALREADY_EXISTS";
    static constexpr auto USER_NOT_FOUND = "USER_NOT_FOUND";
    static constexpr auto INVALID_PASSWORD = "INVALID_PASSWORD";
    static constexpr auto TOO_FREQUENT_ATTEMPTS = "TOO_FREQUENT_ATTEMPTS";
    // IFacebook fails a request with this when the player refuses or closes it, so callers can
    // tell that from a real failure.
    static constexpr auto CANCELLED_BY_USER = "CANCELLED_BY_USER";
    static constexpr auto CANCELLED_BY_SYSTEM = "CANCELLED_BY_SYSTEM";
    // What the default methods of IFacebook fail with when no network stands behind them.
    static constexpr auto FACEBOOK_ERROR = "FACEBOOK_ERROR";
    static constexpr auto NOT_CONNECTED_TO_FACEBOOK = "NOT_CONNECTED_TO_FACEBOOK";
    static constexpr auto ACCOUNT_CONFLICT = "ACCOUNT_CONFLICT";
    static constexpr auto WRONG_APP_ID = "WRONG_APP_ID";
    static constexpr auto LINKED_TO_ANOTHER_ACCOUNT = "LINKED_TO_ANOTHER_ACCOUNT";
    static constexpr auto NOT_EXPECTED_ACCOUNT = "NOT_EXPECTED_ACCOUNT";
    static constexpr auto ALREADY_LINKED = "ALREADY_LINKED";
    static constexpr auto INVALID_FB_TOKEN = "INVALID_FB_TOKEN";
    static constexpr auto NEED_FALLBACK_EMAIL = "NEED_FALLBACK_EMAIL";
    static constexpr auto VERIFICATION_SENDING_FAILED = "VERIFICATION_SENDING_FAILED";
    static constexpr auto USERNAME_LOCKED = "USERNAME_LOCKED";
    static constexpr auto NOT_AVAILABLE = "NOT_AVAILABLE";
    static constexpr auto TOO_MANY_EMAILS = "TOO_MANY_EMAILS";
    // This code and the next differ only in MY and OTHER: the number belongs to the player's own
    // account, or to someone else's.
    static constexpr auto PHONE_NUMBER_ALREADY_PAIRED_WITH_MY_ACCOUNT_ERROR =
        "PHONE_NUMBER_ALREADY_PAIRED_WITH_MY_ACCOUNT_ERROR";
    static constexpr auto PHONE_NUMBER_ALREADY_PAIRED_WITH_OTHER_ACCOUNT_ERROR =
        "PHONE_NUMBER_ALREADY_PAIRED_WITH_OTHER_ACCOUNT_ERROR";
    static constexpr auto VERIFICATION_SMS_ERROR = "VERIFICATION_SMS_ERROR";
    // The text is "SENDING_FAILED", which is also the end of "VERIFICATION_SENDING_FAILED"; a
    // search for part of the text would mix up the two.
    static constexpr auto PENDING_REMINDER_ERROR_SENDING = "SENDING_FAILED";
    static constexpr auto REQUIRE_VERIFIED_EMAIL = "REQUIRE_VERIFIED_EMAIL";

    static constexpr auto MESSAGE_NOT_PREPARED_FOR_SENDING = "MESSAGE_NOT_PREPARED_FOR_SENDING";
    static constexpr auto MESSAGE_ALREADY_SENT = "MESSAGE_ALREADY_SENT";
};
