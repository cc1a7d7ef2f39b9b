#pragma once
#include <QString>

// The link in a mail that verifies an address: what it brings, and once the platform was asked, what it has done.
struct EmailVerificationToken {
    static constexpr auto STATUS_UNKNOWN = "EmailVerificationToken.STATUS_UNKNOWN";
    static constexpr auto STATUS_CONFIRMED = "EmailVerificationToken.STATUS_CONFIRMED";
    static constexpr auto STATUS_NO_PASSWORD = "EmailVerificationToken.STATUS_NO_PASSWORD"; // the same, and one is due
    static constexpr auto STATUS_ALREADY_CONFIRMED = "EmailVerificationToken.STATUS_ALREADY_CONFIRMED";

    QString token;
    QString status = STATUS_UNKNOWN;
    QString email = {};
};
