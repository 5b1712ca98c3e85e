#pragma once
#include "logic/RuleRecords.h"
#include "model/payment.platform.h"

namespace lumaro::logic {

using payment::platform::Platform;

// The facts that device filters check. The rules read them from the profile, and the menus from the phone.
class IDeviceFilterInfoProvider {
 public:
  virtual ~IDeviceFilterInfoProvider() = default;
  virtual Platform DevicePlatform() const = 0;
  // Nullopt if it is unknown.
  virtual std::optional<std::string> EnvironmentName() const = 0;
  virtual std::optional<std::string> CountryCode() const = 0;
};

}  // namespace lumaro::logic
