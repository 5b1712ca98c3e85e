#pragma once
#include "data/ConfigHandle.h"
#include "logic/features/IDeviceFilterInfoProvider.h"
#include "model/config/common.fwd.h"
#include "model/config/features.fwd.h"
#include "model/config/game.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
}

namespace lumaro {

class DeviceProfile;

// The feature flags of this device. They can also be read while there is no session.
// When the configuration changes, the next call uses the new values.
class AppContextFeatureFlags final : public Object, public logic::IDeviceFilterInfoProvider {
 public:
  logic::FeatureFlags& FeatureFlags();
  bool IsEnabled(const List<config::DeviceFilter>& filters);

  bool VideoAdsEnabled();
  bool GKIDEnabled();
  bool AndroidBackButtonMinimises();
  bool SignInWithApple();
  bool SignInWithGoogle();
  bool MusicKitEnabled();
  bool ATTGamePopupsEnabled();
  bool SendPerformanceTimings();
  bool SendGameplayPerformanceTesting();
  // Whether the game logs or uses the delay between a touch and its frame.
  bool TouchTimestampOffsetLogic();
  bool ForceFTUETempSongToNeverBeSelectedInFrontend() const { return true; }

  // During a session these values come from the session, because only the server knows the player's country.
  logic::Platform DevicePlatform() const override;
  std::optional<std::string> EnvironmentName() const override;
  std::optional<std::string> CountryCode() const override;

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
