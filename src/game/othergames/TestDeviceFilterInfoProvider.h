#pragma once
#include "game/config/AppConfig.h"
#include "logic/features/IDeviceFilterInfoProvider.h"

namespace lumaro {

// Returns fixed values for tests of feature flags: an iOS device in Britain with the build's own server.
class TestDeviceFilterInfoProvider final : public Object, public logic::IDeviceFilterInfoProvider {
 public:
  logic::Platform DevicePlatform() const override { return logic::Platform::IOS; }
  std::optional<std::string> EnvironmentName() const override { return AppConfig::BuildEndpointName(); }
  std::optional<std::string> CountryCode() const override { return "GB"; }
};

}  // namespace lumaro
