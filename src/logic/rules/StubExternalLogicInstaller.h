#pragma once
#include "logic/platform/ExternalProviders.h"
#include "logic/platform/IVexorGameSetup.h"

namespace lumaro::logic {

class StubGeoIpCountryCodeProvider final : public Object, public IGeoIpCountryCodeProvider {
 public:
  std::string debugCountryCode = "offline";
  std::string debugCountryCodeForLocalisedCampaign;
  std::string CountryCode() const override { return debugCountryCode; }
  std::string CountryCodeForLocalisedCampaign() const override { return debugCountryCodeForLocalisedCampaign; }
};

// Provides replacements for the services that only a server has, so that the rules can run on a phone.
class StubExternalLogicInstaller final : public Object, public IVexorDiBindingsRegistra {
 public:
  explicit StubExternalLogicInstaller(std::string environment);  // "prod" or "dev"; required
  void Register(DiContainer& container, VexorContext& context) override;

 private:
  std::string environment;
};

}  // namespace lumaro::logic
