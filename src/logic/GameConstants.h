#pragma once
#include "logic/Settings.h"
#include "platform/data/JsonReader.h"

// The edition of the game, and the limits and switches that the game server tunes.
struct GameConstants {
    static GameConstants &instance();

    // Takes over what an answer of the version check holds of the values below.
    void update(const JsonReader &answer);

    // Set by the start-up.
    bool isPremium = false, isDev = false, isInHouse = false;
    // The player has not signed up yet.
    bool isTrial = false;
    // A broken log-in at the social network offers another try, once, in the older way.
    bool facebookIOS6FlowActivated = false;

    int scoreVersion = 0;
    JsonReader scoreParams;
    int randomVersion = 0; // 1 offers best matches
    int maxDisplayedChallengesFree = 20, maxDisplayedChallengesPremium = 40, maxDisplayedChallengesVip = 80;
    bool isYouTubeActivated = false;
    bool showLocationDuringLoading = false;
    int secondsBeforeVIPExpiration = 172800, secondsAfterVIPExpiration = 604800;
    int nudgeVersion = 0;
    double newUserTimeFrame = 0;             // seconds
    int capForSameInterstitialTimeFrame = 0; // seconds
    bool askForPublishPermissionEnabled = true;
    int askForPublishPermissionTurnOffset = 10;
    bool isParlezoOut = true;
    bool showCadenzoNextChallenge = false;
    int maxPvpAsBeginner = 4;
    bool isPinterestEnabled = true;
    bool vipShopOnly = false;

    static constexpr int maxRandomChallengesNonVip = 10;

    static inline const QStringList facebookReadPermissions{"email", "user_birthday", "user_friends"};
    static inline const QStringList facebookPublishPermissions{"publish_actions"};
    static inline const QStringList LUMO_SDK_INIT_FIELDS{"pendingReminders", "users", "contacts", "appsActivity"};
    static inline const QStringList LUMO_SDK_REFRESH_FIELDS{"users", "contacts"};
    static inline const QStringList LUMO_SDK_TOKEN_FIELDS{"users"};
    static inline const QStringList LUMO_SDK_CHANNEL_FIELDS{"channel"};

    static constexpr auto URL_SCHEME_FREE = "trivella://", URL_SCHEME_PREMIUM = "trivella-premium://";
    static constexpr auto LOCAL_DISCOVERY_SERVICE_NAME = "lumodiscovery";
    static constexpr auto TWITTER_ACCOUNT = "playTrivella";
    // Beneath SHARE_ROOT_URL.
    static constexpr auto PRIVACY_POLICY_CONTENT_URL = "static/www/raw-privacy-policy.html";
    static constexpr auto TERMS_OF_USE_CONTENT_URL = "static/www/raw-terms-of-use.html";

    // Of the pictures that belong to the game.
    static constexpr Setting IMAGE_CDN_ROOT_PATH{"IMAGE_CDN_ROOT_PATH", Setting::WithSlash};
    static constexpr Setting ITUNES_APP_ID{"ITUNES_APP_ID"};
    static constexpr Setting PREMIUM_ITUNES_APP_ID{"PREMIUM_ITUNES_APP_ID"};
    static constexpr Setting ANDROID_APP_ID{"ANDROID_APP_ID"};
    static constexpr Setting PREMIUM_ANDROID_APP_ID{"PREMIUM_ANDROID_APP_ID"};
    static constexpr Setting SHARE_ROOT_URL{"SHARE_ROOT_URL", Setting::WithSlash};
    static constexpr Setting SHARE_TO_RIGHT_STORE{"SHARE_TO_RIGHT_STORE"};
    static constexpr Setting FREE_ITUNES_APP_URL{"FREE_ITUNES_APP_URL"};
    static constexpr Setting FREE_GOOGLE_PLAY_APP_URL{"FREE_GOOGLE_PLAY_APP_URL"};
    static constexpr Setting FREE_AMAZON_APP_URL{"FREE_AMAZON_APP_URL"};
    static constexpr Setting PREMIUM_ITUNES_APP_URL{"PREMIUM_ITUNES_APP_URL"};
    static constexpr Setting PREMIUM_GOOGLE_PLAY_APP_URL{"PREMIUM_GOOGLE_PLAY_APP_URL"};
    static constexpr Setting PREMIUM_AMAZON_APP_URL{"PREMIUM_AMAZON_APP_URL"};
    static constexpr Setting FB_PAGE_ID{"FB_PAGE_ID"};
    static constexpr Setting FB_PAGE_URL{"FB_PAGE_URL"};
};
