/*
 * Defines two networks as plain records: the names of two events and a function that hands text
 * and picture to the native side. The lambdas capture nothing, as they must to become the plain
 * function pointer post.
 */
#include "ui/screens/publish/PictureNetwork.h"

#include "logic/managers/AnalyticsConstants.h"
#include "platform/bridges/NativeCapabilities.h"

const PictureNetwork PictureNetwork::TWITTER{AnalyticsConstants::SHOW_TWITTER_SCREENSHOT_SCREEN_EVENT,
                                             AnalyticsConstants::TWITTER_SCREENSHOT_UPLOADED_EVENT,
                                             [](const QString &text, const QImage &picture) {
                                                 NativeCapabilities::instance().postPictureOnTwitter(text, picture);
                                             }};

const PictureNetwork PictureNetwork::INSTAGRAM{
    AnalyticsConstants::SHOW_INSTAGRAM_SCREENSHOT_SCREEN_EVENT, AnalyticsConstants::INSTAGRAM_SCREENSHOT_UPLOADED_EVENT,
    [](const QString &text, const QImage &picture) {
        // The signature of post has no room for a rectangle, so the one this call needs is fixed
        // here.
        constexpr QRect MENU_POINTS_AT(0, 600, 100, 100);
        NativeCapabilities::instance().postPictureOnInstagram(text, picture, MENU_POINTS_AT);
    }};
