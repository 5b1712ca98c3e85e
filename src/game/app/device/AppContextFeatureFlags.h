#pragma once
#include "data/ConfigHandle.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

class DeviceProfile;

// What is switched on for this device, also before a session and between two of them.
// It follows the configuration: after an update of it, the next question gets the new answer.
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
  // Whether the age of a touch is logged or applied.
  bool TouchTimestampOffsetLogic() {
    return FeatureFlags().LogTouchTimestampOffsets() || FeatureFlags().ApplyTouchTimestampOffsets();
  }
  bool ForceFTUETempSongToNeverBeSelectedInFrontend() const { return true; }

  // The session answers where there is one, because only the server knows the player's country.
  logic::Platform DevicePlatform() const override;
  std::string EnvironmentName() const override;
  std::string CountryCode() const override;

 private:
  bool IsEnabledBy(List<config::DeviceFilter> config::Config::* filters);
  static logic::IDeviceFilterInfoProvider* TryGetVexorInfoProvider();

  Inject<DeviceProfile> deviceProfile;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Ptr<config::Config> config;  // for which the flags were made
  Ref<logic::FeatureFlags> featureFlags;
  mutable bool erroredAboutCountryCode = false;
};

}  // namespace lumaro
