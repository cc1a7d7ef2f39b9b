#include "lumosdk/services/app/AppService.h"

#include "lumosdk/services/Player.h"

using AppServiceTest = PlayerTest;

TEST_F(AppServiceTest, anAppIsFetchedWithItsAddresses) {
    const auto &apps = AppService::instance();
    server.on("/api/app/get", R"({"update": {"app": {"Cadenzo": {"availableToUser": true, "openUrls": ["cadenzo://"]},
                                                     "Terrano": {"availableToUser": true}}}})");
    LumoApp *fetched = nullptr;
    apps.getApp("Cadenzo").onSuccess([&](LumoApp *app) { fetched = app; });
    settle();
    EXPECT_EQ(server.last("/api/app/get").fields["appIds"], R"(["Cadenzo"])");
    EXPECT_EQ(fetched, apps.getCachedApp("Cadenzo"));
    EXPECT_EQ(apps.getCachedAppsAvailableToUser().size(), 2u);
    EXPECT_EQ(apps.getCachedAppsAvailableToDevice(), AppService::Apps{fetched});

    server.on("/api/app/get", "{}");
    apps.getApp("unknown").onSuccess([&](LumoApp *app) { fetched = app; });
    settle();
    EXPECT_FALSE(fetched);
}
