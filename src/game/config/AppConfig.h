#pragma once

namespace lumaro {

struct EndPoints;
namespace net {
struct EndPointConfig;
}

// A value that a release writes into the file "BuildSettings" beside the content, under this name. It is empty when the
// file has no such value.
//   if (std::string key = AppConfig::FIREBASE_API_KEY(); !key.empty()) ...
struct BuildSetting {
  const char* name;
  std::string operator()() const;
};

// Settings that are fixed when the game is built. The addresses and keys of outside services are not in the code but in
// "BuildSettings". A service whose setting is empty stays off.
class AppConfig {
 public:
  enum class AppStartupType { Default, Performance, SongList, Beatmapping, MostlyOffline, Marketing, AutoPlay };
  enum class AppConnectivityType { Default, OfflineWithRemoteBundles, OfflineWithLocalBundles };
  enum class AssetBundleStrategyType { Local, RemoteSongsOnly, AllRemote };

  static constexpr const char* APP_NAME = "Rondel";
  static constexpr const char* APP_VERSION = "36.1.5.9547";
  static constexpr const char* BUILD_NUMBER = "9547";
  static constexpr const char* BUILD_ENDPOINT_NAME = "prod";
  static constexpr const char* ACTUAL_ENDPOINT_NAME = BUILD_ENDPOINT_NAME;
  static constexpr const char* ERROR_GAME_NAME_PREFIX = "merrow-";
  static constexpr const char* MainMenuSceneName = "MainMenu_rondel";
  static constexpr const char* BEATMAP_VERSION = "19.0.0";
  // ./play --developer: developer tools, cheats, and details in error popups.
  static bool DEBUG();
  static constexpr bool FULL_RELEASE = true;  // true: incidents send no bug report
  static inline Static<bool> SKIP_FTUE;       // ./play --skip-tutorials: no tutorial is triggered
  static inline Static<bool> SKIP_INTRO;      // ./play --skip-intro: the start of a session triggers no intro
  static constexpr bool USE_FAKE_PAYMENT_SYSTEM = false;
  static constexpr bool APPSFLYER_ENABLED = true;
  static constexpr bool ENABLE_REMOTE_CONTROL = false, ENFORCE_LEGAL_SONGS_ONLY = false;
  static constexpr int LOGSTASH_PORT = 443;
  static constexpr int AUTOMATED_TESTING_NUMSONGS = 10;
  static constexpr bool AUTOMATED_TESTING_USETRACKSKINS = false, AUTOMATED_TESTING_SKIPLIVEOPSLOADINGSCREENS = false;

  // The start-up type and the connectivity type: names of the values of the two enumerations above.
  static constexpr BuildSetting APP_STARTUP_STRING{"APP_STARTUP_STRING"},
      APP_CONNECTIVITY_STRING{"APP_CONNECTIVITY_STRING"};
  static constexpr BuildSetting APP_BUNDLE_ID{"APP_BUNDLE_ID"}, ANALYTICS_APP_BUNDLE_ID{"ANALYTICS_APP_BUNDLE_ID"};
  // The languages that the game offers, such as "en, de". Empty: all.
  static constexpr BuildSetting LANGUAGES_ALLOWED_OVERRIDES{"LANGUAGES_ALLOWED_OVERRIDES"};
  // The game's own servers.
  static constexpr BuildSetting DEFAULT_ENDPOINT_URL{"DEFAULT_ENDPOINT_URL"},
      DevEnvironmentsAuthToken{"DevEnvironmentsAuthToken"};
  static constexpr BuildSetting LOGSTASH_PATH{"LOGSTASH_PATH"};
  // Logins with accounts of other services.
  static constexpr BuildSetting GoogleLoginServerId{"GoogleLoginServerId"}, GKID_WEB_CLIENT_ID{"GKID_WEB_CLIENT_ID"};
  static constexpr BuildSetting GKID_WEB_CLIENT_AUTH_URL{"GKID_WEB_CLIENT_AUTH_URL"},
      GKID_WEB_CALLBACK_URL{"GKID_WEB_CALLBACK_URL"};
  // Attribution, ads and push messages.
  static constexpr BuildSetting APPSFLYER_DEV_KEY{"APPSFLYER_DEV_KEY"}, APPSFLYER_IOS_KEY{"APPSFLYER_IOS_KEY"};
  static constexpr BuildSetting APPSFLYER_BRANDED_DOMAINS{"APPSFLYER_BRANDED_DOMAINS"};  // separated by commas
  static constexpr BuildSetting APPLOVIN_REWARDED_AD_UNIT_ID_ANDROID{"APPLOVIN_REWARDED_AD_UNIT_ID_ANDROID"};
  static constexpr BuildSetting APPLOVIN_INTERSTITIAL_AD_UNIT_ID_ANDROID{"APPLOVIN_INTERSTITIAL_AD_UNIT_ID_ANDROID"};
  static constexpr BuildSetting FIREBASE_API_KEY{"FIREBASE_API_KEY"}, FIREBASE_APP_ID{"FIREBASE_APP_ID"};
  static constexpr BuildSetting FIREBASE_GCM_SENDER_ID{"FIREBASE_GCM_SENDER_ID"};
  // The web API of the music service, and a server from which developers get its tokens.
  static constexpr BuildSetting MUSICKIT_API_URL{"MUSICKIT_API_URL"},
      MUSICKIT_TOKEN_SERVER_URL{"MUSICKIT_TOKEN_SERVER_URL"};

  // Only the packaging of a release and other platforms use these. The game itself does not read them.
  static constexpr int ANDROID_API_LEVEL_MIN = 23, ANDROID_API_LEVEL_TARGET = 34;
  static constexpr const char* IOS_VERSION_MIN = "13.0";
  static constexpr bool OBB_ENABLED = false;
  static constexpr BuildSetting OBB_PATH{"OBB_PATH"}, ASSETBUNDLE_REMOTE_LOCATION{"ASSETBUNDLE_REMOTE_LOCATION"};
  static constexpr BuildSetting APPLOVIN_REWARDED_AD_UNIT_ID_IOS{"APPLOVIN_REWARDED_AD_UNIT_ID_IOS"};
  static constexpr BuildSetting APPLOVIN_INTERSTITIAL_AD_UNIT_ID_IOS{"APPLOVIN_INTERSTITIAL_AD_UNIT_ID_IOS"};
  static constexpr BuildSetting ZENDESK_URL{"ZENDESK_URL"}, ZENDESK_APP_ID{"ZENDESK_APP_ID"},
      ZENDESK_CLIENT_ID{"ZENDESK_CLIENT_ID"};
  static constexpr BuildSetting MUSICKIT_AFFILIATE_KEY{"MUSICKIT_AFFILIATE_KEY"},
      GAMEBENCH_API_TOKEN{"GAMEBENCH_API_TOKEN"};

  static std::string Setting(const std::string& name);
  // Replaces a build setting, for example for a local server.
  static void UseSetting(const std::string& name, std::string value);
  static std::string AppBundleIdForAnalytics();

  static const char* EndPointName() { return ACTUAL_ENDPOINT_NAME; }
  static const char* BuildEndpointName() { return BUILD_ENDPOINT_NAME; }
  static net::EndPointConfig GenerateDefaultEndPointConfig();
  // Connects to a developer's own server instead of the build's: "127.0.0.1:8000", or "tls://host:port".
  static void UseEndPoint(std::string_view address);
  static EndPoints GetEndPoints();  // the build's gateway for this device's environment; empty when the build has none

  // The name must match exactly. Any other text gives Default.
  static AppStartupType GetAppStartupFromString(std::string_view name);
  static AppConnectivityType GetAppConnectivityTypeFromString(std::string_view name);
  static AppStartupType AppStartup();
  static void SetAppStartup(AppStartupType type);  // replaces the build's type; call it before the game starts
  // When the build has no gateway, the game plays offline with the content that came with it.
  static AppConnectivityType AppConnectivity();
  static void SetAppConnectivity(AppConnectivityType type);
  static bool AppConnectivityTypeRequiresOnline(AppConnectivityType type) {
    return type == AppConnectivityType::Default;
  }
  static bool AppConnectivityTypeMakesAllAssetBundlesLocal(AppConnectivityType type) {
    return type == AppConnectivityType::OfflineWithLocalBundles;
  }
};

// The backend environment that this device uses.
class AppEnvironment {
 public:
  static std::string Current();
  static void SetCurrent(const std::string& environment);  // an empty name changes nothing
  static bool IsCurrent(const std::string& environment);   // ignores upper and lower case
};

// Decides whether this start of the game plays with the server, and which local save it uses.
class AppProfile final : public Object {
 public:
  static bool MocksOnline();
  static bool MocksVexor() { return MocksOnline(); }
  static bool StartupTypeDownloadsCMS() { return !MocksOnline(); }

  static bool IsDefaultStartupType() { return AppConfig::AppStartup() == AppConfig::AppStartupType::Default; }
  static bool IsMarketingBuild() { return AppConfig::AppStartup() == AppConfig::AppStartupType::Marketing; }
  static bool IsBeatmappingStartupType() { return AppConfig::AppStartup() == AppConfig::AppStartupType::Beatmapping; }
  static bool ShowsDebugSongList() {
    return IsBeatmappingStartupType() || AppConfig::AppStartup() == AppConfig::AppStartupType::SongList;
  }
  static bool HasTutorials() { return !ShowsDebugSongList(); }
  static AppConfig::AppStartupType GetStartUpTypeFromConfig(std::uint8_t requirementValue);

  // These functions set whether the next login goes to the server.
  static void SetupStartup();  // called last, just before the login is chosen
  static void StartDefault(bool online);
  static void StartBeatmap(bool online) { StartDefault(online); }
  static void StartMostlyOffline() { StartDefault(/*online=*/true); }
  static void StartSonglist() { StartDefault(/*online=*/false); }
  static void StartMarketing() { StartDefault(/*online=*/false); }

  static void WipeOfflineSave(AppConfig::AppStartupType type);  // defined in startup/LocalSaves.cpp
};

}  // namespace lumaro
