#include "logic/profile/UserLocalisedCampaigns.h"

#include "logic/platform/ErrorCodes.h"
#include "model/vantor.model/songs.h"

namespace lumaro::logic {

config::LocalisedCampaignTemplate* UserLocalisedCampaigns::GetCurrentCampaign() const {
  config::LocalisedCampaignTemplate* campaign = Active() ? Active()->localisedCampaign() : nullptr;
  if (!campaign)
    Logger::ErrorCh("LocalisedCampaign", ErrorCodes::NoLocalisedCampaign,
                    "No localised campaign set. Should have happened already.");
  return campaign;
}

void UserLocalisedCampaigns::Cmd_SetActiveLocalisedCampaignData(Ptr<model::LocalisedCampaignDataTO> campaign) {
  if (data->activeLocalisedCampaignData) {
    auto& previous = data->previousLocalisedCampaignData;
    previous.Add(data->activeLocalisedCampaignData);
    while (previous.size() > MostPreviousCampaigns) previous.RemoveAt(0);
  }
  data->activeLocalisedCampaignData = std::move(campaign);
}

}  // namespace lumaro::logic
