/*
 * Checks how the sender of a chat message is read from a notification, how a device token is
 * passed on, and which calls for local notices reach the phone. Token events are dispatched by
 * hand through the shared PushNotification instance. The local notices are read back as the texts
 * that the phone extension has taken down.
 */
#include "logic/managers/PushNotificationManager.h"

#include "logic/challenges/SignedIn.h"
#include "support/json.h"
#include "support/PhoneExtension.h"

// Where there is a ctx it alone decides, even when it is null. The outer type and sender are then
// ignored, which is why bob is not found. A sender given as a number comes back as text.
TEST(PushNotificationManagerTest, onlyAChatMessageHasASender) {
    for (const auto &[notification, sender] :
         {std::pair(R"({"type": "chat", "sender": "ann"})", "ann"),
          std::pair(R"({"type": "chat", "sender": 12})", "12"),
          std::pair(R"({"ctx": {"type": "chat", "sender": "ann"}, "type": "news"})", "ann"),
          std::pair(R"({"ctx": {"type": "news", "sender": "ann"}, "type": "chat", "sender": "bob"})", ""),
          std::pair(R"({"ctx": null, "type": "chat", "sender": "bob"})", ""), std::pair(R"({"type": "chat"})", "")})
        EXPECT_EQ(PushNotificationManager::chatSender(json(notification).all()), sender) << notification;
}

TEST_F(SignedIn, aTokenForNotificationsIsToldOnceAndNeverLogged) {
    using Event = PushNotificationEvent;
    PushNotificationManager manager;
    Signal<const Event &> &happened = PushNotification::instance().happened;
    int told = 0;
    manager.askForPushNotificationToken([&] { ++told; });
    // This request brings no callback, but it must not displace the one given before.
    manager.askForPushNotificationToken();
    happened.dispatch({.type = Event::PERMISSION_REFUSED_EVENT, .errorCode = "NativeCodeError"});
    EXPECT_EQ(told, 0);
    EXPECT_EQ(game().deviceToken, "");
    // The callback runs for the first token only, while the stored device token follows the newer
    // one.
    for (const char *token : {"first secret", "second secret"})
        happened.dispatch({.type = Event::PERMISSION_GIVEN_WITH_TOKEN_EVENT, .token = token});
    EXPECT_EQ(told, 1);
    EXPECT_EQ(game().deviceToken, "second secret");
    EXPECT_FALSE(LogLines::lines.join(' ').contains("secret"));
}

TEST(PushNotificationManagerTest, aNoticeWithoutAnIdIsSentWithoutOne) {
    World world(Clock::Mode::ByHand, {});
    PhoneExtension &phone = *world.add<NativeExtensions, PhoneExtensions>().extension;
    PushNotificationManager notifications;
    notifications.sendLocalNotification("Play!", 1'800'000'000, IPushNotificationManager::Recurrence::Week);
    notifications.sendLocalNotification("Play!", 1'800'000'000, IPushNotificationManager::Recurrence::None, 1000);
    notifications.cancelLocalNotification();
    notifications.cancelLocalNotification(1000);
    // The first cancel comes before both notices, although the test asks for one only later. Week
    // goes out as 2 and None as 0.
    EXPECT_EQ(phone.taken(),
              QStringList({"cancelLocalNotification[]", R"(sendLocalNotification["Play!",1800000000,"Trivella",2])",
                           R"(sendLocalNotification["Play!",1800000000,"Trivella",0,1000])",
                           "cancelLocalNotification[]", "cancelLocalNotification[1000]"}));
}
