#include "game/config/AppConfig.h"

#include <nlohmann/json.hpp>

#include "core/storage/AppFiles.h"
#include "core/text/Ascii.h"
#include "core/text/ParseNumber.h"
#include "engine/app/Application.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/config/EndPoints.h"
#include "game/config/LoginPrefs.h"

namespace lumaro {

namespace {

constexpr const char* kEnvironmentKey = "AppEnvironment";
Static<std::optional<net::EndPointConfig>> ownEndPoint;
Static<OrderedMap<std::string, std::string>> ownSettings;
Static<std::optional<AppConfig::AppConnectivityType>> connectivity;
Static<std::optional<AppConfig::AppStartupType>> startup;

}  // namespace

bool AppConfig::DEBUG() { return Application::IsDebugBuild(); }

void AppConfig::UseSetting(const std::string& name, std::string value) { (*ownSettings)[name] = std::move(value); }

std::string AppConfig::Setting(const std::string& name) {
  if (const std::string* own = ownSettings->Find(name)) return *own;
  if (!AppFiles::IsInstalled()) return {};  // a stage or a tool has no build settings
  std::optional<std::string> text = AppFiles::Current().BakedResource("BuildSettings");
  if (!text) return {};
  auto settings = nlohmann::json::parse(*text, nullptr, /*allow_exceptions=*/false);
  if (!settings.is_object()) {
    Logger::WarnCh("Startup", "BuildSettings is no JSON object: outside services stay off");
    return {};
  }
  auto value = settings.find(name);
  return value != settings.end() && value->is_string() ? value->get<std::string>() : std::string();
}

std::string BuildSetting::operator()() const { return AppConfig::Setting(name); }

std::string AppConfig::AppBundleIdForAnalytics() {
  std::string own = ANALYTICS_APP_BUNDLE_ID();
  return own.empty() ? APP_BUNDLE_ID() : own;
}

AppConfig::AppStartupType AppConfig::GetAppStartupFromString(std::string_view name) {
  return EnumParse<AppStartupType>(name).value_or(AppStartupType::Default);
}

AppConfig::AppConnectivityType AppConfig::GetAppConnectivityTypeFromString(std::string_view name) {
  return EnumParse<AppConnectivityType>(name).value_or(AppConnectivityType::Default);
}

AppConfig::AppStartupType AppConfig::AppStartup() {
  if (!*startup) *startup = GetAppStartupFromString(APP_STARTUP_STRING());
  return **startup;
}

void AppConfig::SetAppStartup(AppStartupType type) { *startup = type; }

void AppConfig::UseEndPoint(std::string_view address) {
  constexpr std::string_view kSecure = "tls://";
  const bool isSecure = address.starts_with(kSecure);
  if (isSecure) address.remove_prefix(kSecure.size());
  const std::size_t colon = address.rfind(':');
  const std::uint16_t port =
      colon == address.npos ? 0 : ParseNumber<std::uint16_t>(address.substr(colon + 1)).value_or(0);
  if (port == 0) throw Error("A server's address looks like 127.0.0.1:8000");
  ownEndPoint->emplace(std::string(address.substr(0, colon)), port, net::EndPointConfig::Local().name).useSsl |=
      isSecure;
  SetAppConnectivity(AppConnectivityType::Default);
}

net::EndPointConfig AppConfig::GenerateDefaultEndPointConfig() {
  return {DEFAULT_ENDPOINT_URL(), net::EndPointConfig::kTlsPort, EndPointName()};
}

EndPoints AppConfig::GetEndPoints() {
  const std::string environment = AppEnvironment::Current();
  if (*ownEndPoint) {
    Logger::LogCh("Startup", "EndPoint for DEFAULT_ENVIRONMENT exists:", environment);
    return {{**ownEndPoint}, environment};
  }
  if (DEFAULT_ENDPOINT_URL().empty()) return {{}, environment};
  const net::EndPointConfig made = GenerateDefaultEndPointConfig();
  Logger::LogCh(
      "Startup",
      Concat("EndPoint for given default environment:", environment, " didn't exist. Creating one:", EndPointName(),
             ", host:", made.host, ", port:", made.port, ", name:", made.name));
  return {{made}, environment};
}

AppConfig::AppConnectivityType AppConfig::AppConnectivity() {
  if (!*connectivity) {
    const AppConnectivityType wanted = GetAppConnectivityTypeFromString(APP_CONNECTIVITY_STRING());
    const bool lacksGateway = AppConnectivityTypeRequiresOnline(wanted) && DEFAULT_ENDPOINT_URL().empty();
    *connectivity = lacksGateway ? AppConnectivityType::OfflineWithLocalBundles : wanted;
  }
  return **connectivity;
}
void AppConfig::SetAppConnectivity(AppConnectivityType type) { *connectivity = type; }

std::string AppEnvironment::Current() {
  return *ownEndPoint ? (*ownEndPoint)->name
                      : New<EnginePlayerPrefsStorage>()->GetString(kEnvironmentKey, AppConfig::EndPointName());
}

void AppEnvironment::SetCurrent(const std::string& environment) {
  if (environment.empty()) return;
  New<EnginePlayerPrefsStorage>()->SetString(kEnvironmentKey, ToLowerAscii(environment));
  AppProfile::StartDefault(Current() != "mock");
}

bool AppEnvironment::IsCurrent(const std::string& environment) { return EqualButForCase(Current(), environment); }

bool AppProfile::MocksOnline() {
  return !AppConfig::AppConnectivityTypeRequiresOnline(AppConfig::AppConnectivity()) || !LoginPrefs::Online();
}

AppConfig::AppStartupType AppProfile::GetStartUpTypeFromConfig(std::uint8_t requirementValue) {
  return requirementValue <= 5 ? static_cast<AppConfig::AppStartupType>(requirementValue)
                               : AppConfig::AppStartupType::Default;
}

void AppProfile::SetupStartup() {
  LoginPrefs::SetOnline(AppConfig::AppConnectivityTypeRequiresOnline(AppConfig::AppConnectivity()));
}
void AppProfile::StartDefault(bool online) { LoginPrefs::SetOnline(online); }

}  // namespace lumaro
