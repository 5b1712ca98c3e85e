#include "game/app/device/AppContextFeatureFlags.h"

#include "game/app/contexts/SessionContext.h"
#include "game/app/device/DeviceProfile.h"
#include "logic/features/FeatureFlags.h"
#include "logic/features/ShopFlags.h"
#include "logic/features/SongFlags.h"
#include "model/config/common.h"
#include "model/config/game.h"

namespace lumaro {

logic::FeatureFlags& AppContextFeatureFlags::FeatureFlags() {
  const config::GameConfig& current = gameConfig->Data();
  if (!featureFlags || config != current.Config) {
    config = current.Config;
    Ptr<config::FeatureFlagsConfig> groups = current.FeatureFlags;
    featureFlags = New<logic::FeatureFlags>(
        config, groups ? groups : New<config::FeatureFlagsConfig>(), Ref<logic::IDeviceFilterInfoProvider>(this));
  }
  return *featureFlags;
}

bool AppContextFeatureFlags::IsEnabled(const List<config::DeviceFilter>& filters) {
  return FeatureFlags().IsEnabled(filters);
}

bool AppContextFeatureFlags::VideoAdsEnabled() { return logic::ShopFlags(FeatureFlags()).VideoAdsEnabled(); }
bool AppContextFeatureFlags::GKIDEnabled() { return FeatureFlags().GKIDEnabled(); }
bool AppContextFeatureFlags::AndroidBackButtonMinimises() { return FeatureFlags().AndroidBackButtonMinimises(); }
bool AppContextFeatureFlags::SignInWithApple() { return FeatureFlags().SignInWithApple(); }
bool AppContextFeatureFlags::SignInWithGoogle() { return FeatureFlags().SignInWithGoogle(); }
bool AppContextFeatureFlags::MusicKitEnabled() { return IsEnabledBy(&config::Config::MusicKitEnabled); }
bool AppContextFeatureFlags::ATTGamePopupsEnabled() { return IsEnabledBy(&config::Config::ATTGamePopups); }
bool AppContextFeatureFlags::SendPerformanceTimings() { return IsEnabledBy(&config::Config::sendLoadTimeTesting); }

bool AppContextFeatureFlags::SendGameplayPerformanceTesting() {
  return IsEnabledBy(&config::Config::sendGameplayPerformanceTesting);
}

bool AppContextFeatureFlags::TouchTimestampOffsetLogic() {
  const logic::SongFlags flags(FeatureFlags());
  return flags.LogTouchTimestampOffsets() || flags.ApplyTouchTimestampOffsets();
}

bool AppContextFeatureFlags::IsEnabledBy(List<config::DeviceFilter> config::Config::* filters) {
  const Ptr<config::Config>& settings = gameConfig->Data().Config;
  return settings && IsEnabled(*settings.*filters);
}

logic::IDeviceFilterInfoProvider* AppContextFeatureFlags::TryGetVexorInfoProvider() {
  return SessionContext::Exists()
             ? SessionContext::CurrentContainer()->Resolve<logic::IDeviceFilterInfoProvider>()
             : nullptr;
}

logic::Platform AppContextFeatureFlags::DevicePlatform() const { return DeviceProfile::Platform(); }

std::optional<std::string> AppContextFeatureFlags::EnvironmentName() const {
  logic::IDeviceFilterInfoProvider* session = TryGetVexorInfoProvider();
  return session ? session->EnvironmentName() : deviceProfile->CurrentEnvironmentString();
}

std::optional<std::string> AppContextFeatureFlags::CountryCode() const {
  if (logic::IDeviceFilterInfoProvider* session = TryGetVexorInfoProvider()) return session->CountryCode();
  constexpr int kCountryCodeTooEarly = 1131;
  if (!std::exchange(erroredAboutCountryCode, true))
    Logger::Error(kCountryCodeTooEarly,
                  "Country code was requested before session is started. We will return no_session as fallback.");
  return "no_session";
}

}  // namespace lumaro
