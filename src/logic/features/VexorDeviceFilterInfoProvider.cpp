#include "logic/features/VexorDeviceFilterInfoProvider.h"

#include "logic/platform/VexorPlayerData.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

static constexpr struct {
  int engine;
  Platform platform;
} kPlatforms[] = {{8, Platform::IOS}, {11, Platform::ANDROID}, {17, Platform::WEB}, {2, Platform::WINDOWS_PHONE}};

Platform VexorDeviceFilterInfoProvider::GetPlatformEnumFromInt(int platformInt) {
  for (auto& known : kPlatforms)
    if (known.engine == platformInt) return known.platform;
  return Platform::NA;
}

int VexorDeviceFilterInfoProvider::GetPlatformIntFromEnum(Platform platform) {
  for (auto& known : kPlatforms)
    if (known.platform == platform) return known.engine;
  return 0;
}

Platform VexorDeviceFilterInfoProvider::DevicePlatform() const {
  return GetPlatformEnumFromInt(playerData->Platform());
}
std::optional<std::string> VexorDeviceFilterInfoProvider::EnvironmentName() const {
  if (!profileTO->session) return {};
  return profileTO->session->environment;
}
std::optional<std::string> VexorDeviceFilterInfoProvider::CountryCode() const {
  if (!profileTO->session) return {};
  return profileTO->session->country;
}

}  // namespace lumaro::logic
