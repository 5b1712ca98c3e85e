#pragma once
#include "logic/platform/VexorResult.h"
#include "model/config/campaign.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class UserLocalisedCampaigns;
struct StartVexorSessionChanges;

struct LocalisedCampaignChangeEvent {
  Ptr<model::LocalisedCampaignDataTO> LocalisedCampaignDataBefore, LocalisedCampaignDataAfter;
};

// Settles at the start of every session which campaign of songs serves the player: by country, and the same as before
// unless the country has changed or the campaign was retired.
class LocalisedCampaignSystem final : public Object {
 public:
  config::LocalisedCampaignTemplate* GetCurrentCampaign() const;
  config::LocalisedCampaignMapping* GetDefaultCampaignMapping() const;
  config::LocalisedCampaignTemplate* GetDefaultCampaign() const;
  config::LocalisedCampaignMapping* GetLocalisedCampaignMappingForLocation(
      std::string_view locationCode, bool fallbackToDefault) const;
  config::LocalisedCampaignTemplate* GetCampaignForLocation(std::string_view locationCode) const;
  static bool AreLocationsTheSame(const model::LocalisedCampaignDataTO* a, const model::LocalisedCampaignDataTO* b);

  // A failure changes nothing.
  VexorResult InitialiseLocalisedCampaign(
      std::string_view countryCode, std::string_view updatedCountryCode, StartVexorSessionChanges& sessionChanges);

 private:
  // What the player's campaign is to be: `next` is the stored one and is changed to it.
  VexorResult Choose(std::string_view countryCode, std::string_view updatedCountryCode,
                     model::LocalisedCampaignDataTO& next) const;

  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<UserLocalisedCampaigns> userLocalisedCampaigns;
};

std::string DebugString(const model::LocalisedCampaignDataTO* campaign);

}  // namespace lumaro::logic
