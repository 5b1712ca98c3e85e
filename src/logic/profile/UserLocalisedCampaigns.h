#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "model/vantor.model/songs.h"

namespace lumaro::logic {

// The campaign that was selected for the player's country, and the earlier ones.
class UserLocalisedCampaigns final : public Object {
 public:
  static constexpr std::size_t MostPreviousCampaigns = 10;

  void OnInjected() override { data = EnsureRecord(profileTO->location, profileTO->Root()); }

  const model::LocalisedCampaignDataTO* Active() const { return data->activeLocalisedCampaignData.get(); }
  std::string GetBaseLocation() const { return Active() ? Active()->baseLocation : ""; }  // the player's country
  // The location of the campaign that the country uses.
  std::string GetActiveLocation() const { return Active() ? Active()->activeLocation : ""; }
  bool HasCurrentCampaign() const { return Active() && Active()->localisedCampaign(); }
  config::LocalisedCampaignTemplate* GetCurrentCampaign() const;

  void Cmd_SetActiveLocalisedCampaignData(Ptr<model::LocalisedCampaignDataTO> campaign);

 private:
  Inject<MyProfileTO> profileTO;
  Ptr<model::ProfileLocationDataTO> data;
};

}  // namespace lumaro::logic
