#pragma once
// What the rules ask of whoever runs them. The server answers from its own services, a phone from the stand-ins of
// StubExternalLogicInstaller.
#include <string>

namespace lumaro::logic {

class IEnvironmentProvider {
 public:
  virtual ~IEnvironmentProvider() = default;
  virtual std::string EnvironmentName() const = 0;
};

// The country that the player's address is in.
class IGeoIpCountryCodeProvider {
 public:
  virtual ~IGeoIpCountryCodeProvider() = default;
  virtual std::string CountryCode() const = 0;
  virtual std::string CountryCodeForLocalisedCampaign() const = 0;  // empty: the player keeps the campaign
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
