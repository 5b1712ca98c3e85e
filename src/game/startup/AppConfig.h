#pragma once

namespace lumaro {

struct EndPoints;

// What a build decides before any content arrives. The addresses and keys of outside services are no part of the
// code: Setting() reads them from the file "BuildSettings" that a release puts beside the content. Without it those
// services stay off.
class AppConfig {
 public:
  enum class AppStartupType { Default, Performance, SongList, Beatmapping, MostlyOffline, Marketing, AutoPlay };
  enum class AppConnectivityType { Default, OfflineWithRemoteBundles, OfflineWithLocalBundles };

  static constexpr const char* APP_NAME = "Rondel";
  static constexpr const char* APP_VERSION = "36.1.5.9547";
  static constexpr const char* BUILD_NUMBER = "9547";
  static constexpr const char* BUILD_ENDPOINT_NAME = "prod";
  static constexpr const char* ERROR_GAME_NAME_PREFIX = "merrow-";
  static constexpr const char* MainMenuSceneName = "MainMenu_rondel";
  static constexpr const char* BEATMAP_VERSION = "19.0.0";
  static constexpr bool DEBUG = false;         // shows texts for developers in error popups
  static constexpr bool FULL_RELEASE = true;   // no bug reports on incidents
  static constexpr bool SKIP_FTUE = false;
  static constexpr bool USE_FAKE_PAYMENT_SYSTEM = false;
  static constexpr int LOGSTASH_PORT = 443;

  static std::string Setting(const std::string& name);  // "LOGSTASH_PATH"; empty where the build has none

  static const char* EndPointName() { return BUILD_ENDPOINT_NAME; }
  static EndPoints GetEndPoints();  // the build's gateway, where it has one, for this device's environment
  static AppStartupType AppStartup() { return AppStartupType::Default; }
  // Without a gateway to connect to, the game plays with what it has brought along.
  static AppConnectivityType AppConnectivity();
  static void SetAppConnectivity(AppConnectivityType type);
  static bool AppConnectivityTypeRequiresOnline(AppConnectivityType type) { return type == AppConnectivityType::Default; }
  static bool AppConnectivityTypeMakesAllAssetBundlesLocal(AppConnectivityType type) { return type == AppConnectivityType::OfflineWithLocalBundles; }
};

// The backend environment that this device uses.
class AppEnvironment {
 public:
  static std::string Current();
  static void SetCurrent(const std::string& environment);  // an empty one changes nothing
  static bool IsCurrent(const std::string& environment);   // whatever the case of its letters
};

// How this start plays: with the server or without, and with which local save.
class AppProfile final : public Object {
 public:
  static bool MocksOnline();
  static bool MocksVexor() { return MocksOnline(); }
  static bool StartupTypeDownloadsCMS() { return !MocksOnline(); }
  static bool IsMarketingBuild() { return AppConfig::AppStartup() == AppConfig::AppStartupType::Marketing; }
  static bool HasTutorials();  // not in the starts that are made for developers and for those who write notes
  static AppConfig::AppStartupType GetStartUpTypeFromConfig(std::uint8_t requirementValue);
  static void SetupStartup();  // last, just before the login is picked
  static void StartDefault(bool online);
  static void WipeOfflineSave(AppConfig::AppStartupType type);
};

}  // namespace lumaro
