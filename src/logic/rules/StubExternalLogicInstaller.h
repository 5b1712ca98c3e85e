#pragma once
#include "logic/platform/IVexorGameSetup.h"
#include "logic/rules/ExternalProviders.h"

namespace lumaro::logic {

class StubGeoIpCountryCodeProvider final : public Object, public IGeoIpCountryCodeProvider {
 public:
  std::string debugCountryCode = "offline";
  std::string debugCountryCodeForLocalisedCampaign;
  std::string CountryCode() const override { return debugCountryCode; }
  std::string CountryCodeForLocalisedCampaign() const override { return debugCountryCodeForLocalisedCampaign; }
};

// Gives the rules on a phone what only the server has.
class StubExternalLogicInstaller final : public Object, public IVexorDiBindingsRegistra {
 public:
  explicit StubExternalLogicInstaller(std::string environment);  // "prod", "dev"; must be named
  void Register(DiContainer& container, VexorContext& context) override;

 private:
  std::string environment;
};

}  // namespace lumaro::logic
