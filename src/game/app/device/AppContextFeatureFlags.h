#pragma once
#include "data/ConfigHandle.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

class DeviceProfile;

// The feature flags of this device. They can also be read while there is no session.
// When the configuration changes, the next call uses the new values.
class AppContextFeatureFlags final : public Object, public logic::IDeviceFilterInfoProvider {
 public:
  logic::FeatureFlags& FeatureFlags();
  bool IsEnabled(const List<config::DeviceFilter>& filters) { return FeatureFlags().IsEnabled(filters); }

  bool VideoAdsEnabled() { return FeatureFlags().VideoAdsEnabled(); }
  bool GKIDEnabled() { return FeatureFlags().GKIDEnabled(); }
  bool AndroidBackButtonMinimises() { return FeatureFlags().AndroidBackButtonMinimises(); }
  bool SignInWithApple() { return FeatureFlags().SignInWithApple(); }
  bool SignInWithGoogle() { return FeatureFlags().SignInWithGoogle(); }
  bool MusicKitEnabled();
  bool ATTGamePopupsEnabled();
  bool SendPerformanceTimings();
  bool SendGameplayPerformanceTesting();
  // Whether the game logs or uses the delay between a touch and its frame.
  bool TouchTimestampOffsetLogic() {
    return FeatureFlags().LogTouchTimestampOffsets() || FeatureFlags().ApplyTouchTimestampOffsets();
  }
  bool ForceFTUETempSongToNeverBeSelectedInFrontend() const { return true; }

  // During a session these values come from the session, because only the server knows the player's country.
  logic::Platform DevicePlatform() const override;
  std::string EnvironmentName() const override;
  std::string CountryCode() const override;

 private:
  bool IsEnabledBy(List<config::DeviceFilter> config::Config::* filters);
  static logic::IDeviceFilterInfoProvider* TryGetVexorInfoProvider();

  Inject<DeviceProfile> deviceProfile;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Ptr<config::Config> config;  // the configuration from which the flags were created
  Ref<logic::FeatureFlags> featureFlags;
  mutable bool erroredAboutCountryCode = false;
};

}  // namespace lumaro
