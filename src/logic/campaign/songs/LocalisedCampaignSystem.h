#pragma once
#include "logic/platform/VexorResult.h"
#include "model/config/campaign.h"
#include "model/vantor.model.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class UserLocalisedCampaigns;
struct StartVexorSessionChanges;

struct LocalisedCampaignChangeEvent {
  Ptr<model::LocalisedCampaignDataTO> LocalisedCampaignDataBefore, LocalisedCampaignDataAfter;
};

// Selects the player's campaign of songs at the start of every session. It depends on the country, and stays the same
// unless the country has changed or the campaign was removed.
class LocalisedCampaignSystem final : public Object {
 public:
  config::LocalisedCampaignTemplate* GetCurrentCampaign() const;
  config::LocalisedCampaignMapping* GetDefaultCampaignMapping() const;
  config::LocalisedCampaignTemplate* GetDefaultCampaign() const;
  config::LocalisedCampaignMapping* GetLocalisedCampaignMappingForLocation(
      std::string_view locationCode, bool fallbackToDefault) const;
  config::LocalisedCampaignTemplate* GetCampaignForLocation(std::string_view locationCode) const;
  static bool AreLocationsTheSame(const model::LocalisedCampaignDataTO* a, const model::LocalisedCampaignDataTO* b);

  // If it fails, nothing changes.
  VexorResult InitialiseLocalisedCampaign(
      std::string_view countryCode, std::string_view updatedCountryCode, StartVexorSessionChanges& sessionChanges);

 private:
  // Determines the player's campaign. `next` is the stored campaign, which this function changes.
  VexorResult Choose(std::string_view countryCode, std::string_view updatedCountryCode,
                     model::LocalisedCampaignDataTO& next) const;

  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<UserLocalisedCampaigns> userLocalisedCampaigns;
};

std::string DebugString(const model::LocalisedCampaignDataTO* campaign);

}  // namespace lumaro::logic
