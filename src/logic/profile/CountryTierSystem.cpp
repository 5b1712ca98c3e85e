#include "logic/profile/CountryTierSystem.h"

#include "logic/platform/Text.h"
#include "logic/profile/UserLocalisedCampaigns.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"

namespace lumaro::logic {

config::CountryTierCountryTemplate* CountryTierSystem::GetCountry() const {
  if (auto* country = gameConfig->CountryTierCountries.ById(ToLowerAscii(userLocalisedCampaigns->GetBaseLocation())))
    return country;
  return gameConfig->CountryTierSettings ? gameConfig->CountryTierSettings->unmatchedDefaultCountry() : nullptr;
}

bool CountryTierSystem::IsInCountryTier(const config::CountryTierTemplate* tier) const {
  const config::CountryTierCountryTemplate* country = GetCountry();
  return country && tier && Contains(country->tiers_id, tier->id);
}

}  // namespace lumaro::logic
