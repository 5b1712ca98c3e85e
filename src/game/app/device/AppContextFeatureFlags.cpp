#include "game/app/device/AppContextFeatureFlags.h"

#include "game/app/contexts/SessionContext.h"
#include "game/app/device/DeviceProfile.h"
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

logic::IDeviceFilterInfoProvider* AppContextFeatureFlags::TryGetVexorInfoProvider() {
  return SessionContext::Exists()
             ? SessionContext::CurrentContainer()->Resolve<logic::IDeviceFilterInfoProvider>()
             : nullptr;
}

logic::Platform AppContextFeatureFlags::DevicePlatform() const { return DeviceProfile::Platform(); }

std::string AppContextFeatureFlags::EnvironmentName() const {
  logic::IDeviceFilterInfoProvider* session = TryGetVexorInfoProvider();
  return session ? session->EnvironmentName() : deviceProfile->CurrentEnvironmentString();
}

std::string AppContextFeatureFlags::CountryCode() const {
  logic::IDeviceFilterInfoProvider* session = TryGetVexorInfoProvider();
  return session ? session->CountryCode() : "no_session";
}

}  // namespace lumaro
