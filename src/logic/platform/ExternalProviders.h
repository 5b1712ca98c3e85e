#pragma once
// The services that the rules require from their host. The server provides real ones, and a phone uses those of
// StubExternalLogicInstaller.
#include <string>

namespace lumaro::logic {

class IEnvironmentProvider {
 public:
  virtual ~IEnvironmentProvider() = default;
  virtual std::string EnvironmentName() const = 0;
};

// Finds the country from the player's network address.
class IGeoIpCountryCodeProvider {
 public:
  virtual ~IGeoIpCountryCodeProvider() = default;
  virtual std::string CountryCode() const = 0;
  virtual std::string CountryCodeForLocalisedCampaign() const = 0;  // empty: the player keeps the current campaign
};

class INameChangeValidator {
 public:
  virtual ~INameChangeValidator() = default;
  virtual bool IsNameAllowed(const std::string& newName) const = 0;
};

class IPlayerHubStatus {
 public:
  virtual ~IPlayerHubStatus() = default;
  virtual bool IsValid() const = 0;
};

}  // namespace lumaro::logic
