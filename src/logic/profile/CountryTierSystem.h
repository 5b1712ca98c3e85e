#pragma once
#include "logic/RuleRecords.h"
#include "model/config/requirements.h"

namespace lumaro::logic {

class UserLocalisedCampaigns;

// Divides countries into tiers. Content can be limited to some tiers.
class CountryTierSystem final : public Object {
 public:
  config::CountryTierCountryTemplate* GetCountry() const;  // the player's country, or else the default row; may be null
  bool IsInCountryTier(const config::CountryTierTemplate* tier) const;

 private:
  Inject<UserLocalisedCampaigns> userLocalisedCampaigns;
  Inject<GameConfig> gameConfig;
};

}  // namespace lumaro::logic
