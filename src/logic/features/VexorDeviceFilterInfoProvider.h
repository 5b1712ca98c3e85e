#pragma once
#include "logic/features/IDeviceFilterInfoProvider.h"

namespace lumaro::logic {

class VexorPlayerData;

// The facts about the device that were stored in the profile at the session's start. They are the same on the phone and
// on the server.
class VexorDeviceFilterInfoProvider final : public Object, public IDeviceFilterInfoProvider {
 public:
  Platform DevicePlatform() const override;
  std::optional<std::string> EnvironmentName() const override;
  std::optional<std::string> CountryCode() const override;

  // The engine has other numbers for platforms. Unknown platforms become NA or 0.
  static Platform GetPlatformEnumFromInt(int platformInt);
  static int GetPlatformIntFromEnum(Platform platform);

 private:
  Inject<VexorPlayerData> playerData;
  Inject<MyProfileTO> profileTO;
};

}  // namespace lumaro::logic
