#pragma once
#include "logic/Settings.h"

// Where the servers are, and what other services know the game by. A service without an id is not there.
namespace GameConfig {

// What kind of build this is. Without "Free" in its name it is the premium edition.
inline constexpr Setting APP_DESCRIPTOR("APP_DESCRIPTOR");
inline constexpr Setting APP_ENTITLEMENTS("APP_ENTITLEMENTS");
inline constexpr Setting APP_ID("APP_ID");
inline constexpr Setting APP_VERSION("APP_VERSION");
// The maker's ids at the store of iPhones, before the name of what its apps share.
inline constexpr Setting TEAM_ID("TEAM_ID");
inline constexpr Setting INHOUSE_TEAM_ID("INHOUSE_TEAM_ID");

// The device, where the game shall take it for another one.
inline constexpr Setting DEVICE_MANUFACTURER("DEVICE_MANUFACTURER");
inline constexpr Setting DEVICE_OPERATING_SYSTEM("DEVICE_OPERATING_SYSTEM");
inline constexpr Setting DEVICE_OS_VERSION("DEVICE_OS_VERSION");
inline constexpr Setting DEVICE_MODEL("DEVICE_MODEL");
inline constexpr Setting DEVICE_LOCALE("DEVICE_LOCALE");

// The game server tells here whether this version may still play, and its own address.
inline constexpr Setting CHECK_VERSION_URL("CHECK_VERSION_URL", Setting::WithSlash);
// What that address holds when it is the one that players use, or its rehearsal.
inline constexpr Setting PRODUCTION_MARK("PRODUCTION_MARK");
inline constexpr Setting PLATFORM_URL("PLATFORM_URL", Setting::WithoutSlash);
inline constexpr Setting PLATFORM_STAGING_URL("PLATFORM_STAGING_URL", Setting::WithoutSlash);
inline constexpr Setting CLIPS_URL("CLIPS_URL", Setting::WithoutSlash);
// The storage of pictures, and its twin for browsers, which some addresses name though only people signed in get in.
inline constexpr Setting STORAGE_HOST("STORAGE_HOST", Setting::WithoutSlash);
inline constexpr Setting STORAGE_BROWSER_HOST("STORAGE_BROWSER_HOST", Setting::WithoutSlash);
// Of the bucket of the game's own pictures.
inline constexpr Setting STORAGE_ASSETS_HOST("STORAGE_ASSETS_HOST", Setting::WithoutSlash);
inline constexpr Setting PASSWORD_SUFFIX("PASSWORD_SUFFIX");
inline constexpr Setting DEFAULT_APP_URL("DEFAULT_APP_URL");
inline constexpr Setting YOUTUBE_URL("YOUTUBE_URL", Setting::WithoutSlash); // of the trailers

inline constexpr Setting FB_APP_ID("FB_APP_ID");
inline constexpr auto FB_APP_NAMESPACE = "trivella-game";
inline constexpr Setting GRAPH_API_URL("GRAPH_API_URL", Setting::WithoutSlash);
inline constexpr Setting OPEN_GRAPH_OBJECT_DIRECTORY_URL("OPEN_GRAPH_OBJECT_DIRECTORY_URL", Setting::WithSlash);
inline constexpr Setting FACEBOOK_APP_PAGE_URL("FACEBOOK_APP_PAGE_URL");

inline constexpr Setting GOOGLE_PLAY_ACCOUNT("GOOGLE_PLAY_ACCOUNT"); // sends the push notifications

inline constexpr Setting FLURRY_IOS_API_KEY("FLURRY_IOS_API_KEY");
inline constexpr Setting FLURRY_PREMIUM_IOS_API_KEY("FLURRY_PREMIUM_IOS_API_KEY");
inline constexpr Setting FLURRY_ANDROID_API_KEY("FLURRY_ANDROID_API_KEY");
inline constexpr Setting FLURRY_PREMIUM_ANDROID_API_KEY("FLURRY_PREMIUM_ANDROID_API_KEY");
inline constexpr Setting FLURRY_AMAZON_API_KEY("FLURRY_AMAZON_API_KEY");
inline constexpr Setting FLURRY_PREMIUM_AMAZON_API_KEY("FLURRY_PREMIUM_AMAZON_API_KEY");
inline constexpr Setting FLURRY_FB_API_KEY("FLURRY_FB_API_KEY");

inline constexpr Setting GOOGLE_PLAY_LEADERBOARD("GOOGLE_PLAY_LEADERBOARD");

// The places for advertisements, by the device and their kind.
inline constexpr Setting MOPUB_IOS_PHONE_BANNER_ZONE_ID("MOPUB_IOS_PHONE_BANNER_ZONE_ID");
inline constexpr Setting MOPUB_IOS_PHONE_INTERSTITIAL_ZONE_ID("MOPUB_IOS_PHONE_INTERSTITIAL_ZONE_ID");
inline constexpr Setting MOPUB_IOS_TABLET_BANNER_ZONE_ID("MOPUB_IOS_TABLET_BANNER_ZONE_ID");
inline constexpr Setting MOPUB_IOS_TABLET_INTERSTITIAL_ZONE_ID("MOPUB_IOS_TABLET_INTERSTITIAL_ZONE_ID");
inline constexpr Setting MOPUB_ANDROID_PHONE_BANNER_ZONE_ID("MOPUB_ANDROID_PHONE_BANNER_ZONE_ID");
inline constexpr Setting MOPUB_ANDROID_PHONE_INTERSTITIAL_ZONE_ID("MOPUB_ANDROID_PHONE_INTERSTITIAL_ZONE_ID");
inline constexpr Setting MOPUB_ANDROID_TABLET_BANNER_ZONE_ID("MOPUB_ANDROID_TABLET_BANNER_ZONE_ID");
inline constexpr Setting MOPUB_ANDROID_TABLET_INTERSTITIAL_ZONE_ID("MOPUB_ANDROID_TABLET_INTERSTITIAL_ZONE_ID");

inline constexpr Setting CHARTBOOST_IOS_APP_ID("CHARTBOOST_IOS_APP_ID");
inline constexpr Setting CHARTBOOST_IOS_APP_SIGNATURE("CHARTBOOST_IOS_APP_SIGNATURE");
inline constexpr Setting CHARTBOOST_ANDROID_APP_ID("CHARTBOOST_ANDROID_APP_ID");
inline constexpr Setting CHARTBOOST_ANDROID_APP_SIGNATURE("CHARTBOOST_ANDROID_APP_SIGNATURE");

inline constexpr Setting OFFERWALL_IOS_APP_ID("OFFERWALL_IOS_APP_ID");
inline constexpr Setting OFFERWALL_IOS_APP_SECRET_KEY("OFFERWALL_IOS_APP_SECRET_KEY");
inline constexpr Setting OFFERWALL_ANDROID_APP_ID("OFFERWALL_ANDROID_APP_ID");
inline constexpr Setting OFFERWALL_ANDROID_APP_SECRET_KEY("OFFERWALL_ANDROID_APP_SECRET_KEY");

inline constexpr Setting PINTEREST_CLIENT_ID("PINTEREST_CLIENT_ID");

} // namespace GameConfig
