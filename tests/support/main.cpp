#include "platform/device/Application.h"

#include <gtest/gtest.h>

int main(int count, char **arguments) {
    Application application(count, arguments);
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
