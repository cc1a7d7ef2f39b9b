#include "platform/device/Application.h"
#include "support/forgetLocale.h"

#include <gtest/gtest.h>

// Some bytes for each film are lost within the decoder's library, and some for each font within that of the fonts.
extern "C" const char *__lsan_default_suppressions() {
    return "leak:libavutil.so\nleak:libfontconfig.so";
}

// The checker would guess where libraries keep what belongs to one thread. Now and then it guesses
// wrong, and then crashes when all tests have passed.
extern "C" const char *__asan_default_options() {
    return "intercept_tls_get_addr=0";
}

int main(int count, char **arguments) {
    forgetLocale(arguments);
    Application application(count, arguments);
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
