#include "platform/device/Application.h"

#include <gtest/gtest.h>

// Some bytes for each film are lost within the decoder's library.
extern "C" const char *__lsan_default_suppressions() {
    return "leak:libavutil.so";
}

int main(int count, char **arguments) {
    Application application(count, arguments);
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
