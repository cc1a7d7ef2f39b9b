/*
 * Checks which addresses the gate hands on to the system and which it refuses. The opener is
 * replaced by one that writes the addresses down, so nothing is really opened.
 */
#include "platform/device/AddressGate.h"

#include "platform/World.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>

TEST(AddressGate, letsOnlyKnownKindsOfAddressesPass) {
    World world(Clock::Mode::ByHand, {});
    const LogLines log;
    QStringList opened;
    AddressGate::instance().opener = [&](const QUrl &url) { opened << url.toString(QUrl::FullyEncoded); };
    const QStringList allowed{
        "https://www.trivella.example/play?a=1%262&b=%C3%A9",
        "HTTP://trivella.example",
        "mailto:a@b.example?subject=It%20is%20%26",
        "trivella-premium://start",
        "googlechrome-x-callback://x-callback-url/open/?url=http%3A%2F%2Fx",
        "market://details?id=com.orbwell.trivella",
    };
    // Besides foreign kinds there are addresses with no kind at all, one with a space in front and
    // one that merely begins like the game's own.
    const QStringList refused{"",
                              "www.trivella.example",
                              "file:///etc/passwd",
                              "/bin/sh",
                              "javascript:alert(1)",
                              "ftp://x/",
                              " file:///bin/sh",
                              "trivellas://x",
                              "smb://x/y",
                              "data:text/html,x",
                              "http",
                              "c:\\windows\\x.exe",
                              "vnd.example:https://x.invalid"};
    for (const QString &address : allowed + refused)
        AddressGate::instance().open(address);
    // Compares order and encoding too: "%26" must not turn into "&". QUrl writes the scheme in
    // small letters, hence the replacement.
    EXPECT_EQ(opened.join('\n').toStdString(), QString(allowed.join('\n')).replace("HTTP:", "http:").toStdString());
    // One line for each refusal, so an address that passes must log nothing.
    EXPECT_EQ(log.lines.size(), refused.size());
}
