#pragma once
#include "logic/RuleRecords.h"
#include "model/payment.platform.h"

namespace lumaro::logic {

using payment::platform::Platform;

// What device filters ask about the device: the rules read it from the profile, the menus from the phone.
class IDeviceFilterInfoProvider {
 public:
  virtual ~IDeviceFilterInfoProvider() = default;
  virtual Platform DevicePlatform() const = 0;
  virtual std::string EnvironmentName() const = 0;
  virtual std::string CountryCode() const = 0;
};

}  // namespace lumaro::logic
