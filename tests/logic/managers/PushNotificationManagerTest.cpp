#include "logic/managers/PushNotificationManager.h"

#include "support/PhoneExtension.h"

#include <gtest/gtest.h>

TEST(PushNotificationManagerTest, onlyAChatMessageHasASender) {
    for (const auto &[notification, sender] :
         {std::pair(R"({"type": "chat", "sender": "ann"})", "ann"),
          std::pair(R"({"type": "chat", "sender": 12})", "12"),
          std::pair(R"({"ctx": {"type": "chat", "sender": "ann"}, "type": "news"})", "ann"),
          std::pair(R"({"ctx": {"type": "news", "sender": "ann"}, "type": "chat", "sender": "bob"})", ""),
          std::pair(R"({"ctx": null, "type": "chat", "sender": "bob"})", ""), std::pair(R"({"type": "chat"})", ""),
          std::pair(R"(["chat"])", ""), std::pair("null", ""), std::pair("{damaged", "")})
        EXPECT_EQ(PushNotificationManager::chatSender(notification), sender) << notification;
}

TEST(PushNotificationManagerTest, aNoticeWithoutAnIdIsSentWithoutOne) {
    World world(Clock::Mode::ByHand, {});
    PhoneExtension &phone = *world.add<NativeExtensions, PhoneExtensions>().extension;
    PushNotificationManager notifications;
    notifications.sendLocalNotification("Play!", 1'800'000'000, IPushNotificationManager::Recurrence::Week);
    notifications.sendLocalNotification("Play!", 1'800'000'000, IPushNotificationManager::Recurrence::None, 1000);
    notifications.cancelLocalNotification();
    notifications.cancelLocalNotification(1000);
    EXPECT_EQ(phone.taken(),
              QStringList({"cancelLocalNotification[]", R"(sendLocalNotification["Play!",1800000000,"Trivella",2])",
                           R"(sendLocalNotification["Play!",1800000000,"Trivella",0,1000])",
                           "cancelLocalNotification[]", "cancelLocalNotification[1000]"}));
}
