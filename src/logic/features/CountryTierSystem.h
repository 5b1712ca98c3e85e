#pragma once
#include "logic/RuleRecords.h"
#include "model/config/requirements.h"

namespace lumaro::logic {

class UserLocalisedCampaigns;

// Countries stand in tiers, by which content is aimed at them.
class CountryTierSystem final : public Object {
 public:
  config::CountryTierCountryTemplate* GetCountry() const;  // the player's, else the one for all others; may be none
  bool IsInCountryTier(const config::CountryTierTemplate* tier) const;

 private:
  Inject<UserLocalisedCampaigns> userLocalisedCampaigns;
  Inject<GameConfig> gameConfig;
};

}  // namespace lumaro::logic
