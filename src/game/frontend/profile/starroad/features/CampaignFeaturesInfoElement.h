#pragma once
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/config/milestones.fwd.h"
#include "model/config/tracks.fwd.h"

namespace lumaro {

class CampaignFeature;
class CampaignFeaturesClientSystem;
class SwayText;

// Says which features a venue unlocks, with a title and one sentence. Template: Managed/features/FeaturesInfo.
class CampaignFeaturesInfoElement final : public UIElement {
 public:
  void Setup(const config::StarMilestoneTemplate& milestone);

 private:
  void ShowDescription(const config::StarMilestoneTemplate& milestone, const std::vector<CampaignFeature*>& features);
  void ShowTitle(const config::VenueTemplate* venue, bool hasFeatures);

  Inject<CampaignFeaturesClientSystem> campaignFeaturesSystem;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Ref<SwayText> campaignFeaturesUnlockedTitle, campaignFeaturesUnlockedLabel;  // each can be null

 public:
  using Self = CampaignFeaturesInfoElement;
  using Authored = Fields<UIElement, &Self::campaignFeaturesUnlockedTitle, &Self::campaignFeaturesUnlockedLabel>;
};

}  // namespace lumaro
