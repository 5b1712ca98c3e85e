#pragma once
#include "logic/features/IDeviceFilterInfoProvider.h"

namespace lumaro::logic {

class VexorPlayerData;

// The device as the profile remembers it from the session's start: the same on the phone and on the server.
class VexorDeviceFilterInfoProvider final : public Object, public IDeviceFilterInfoProvider {
 public:
  Platform DevicePlatform() const override;
  std::string EnvironmentName() const override;
  std::string CountryCode() const override;

  // The engine numbers platforms differently; what the filters don't know is NA, and 0.
  static Platform GetPlatformEnumFromInt(int platformInt);
  static int GetPlatformIntFromEnum(Platform platform);

 private:
  Inject<VexorPlayerData> playerData;
  Inject<MyProfileTO> profileTO;
};

}  // namespace lumaro::logic
