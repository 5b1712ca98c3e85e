#pragma once
#include "data/Ptr.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {

// Something that the game opens to the player on the way along the star road.
class CampaignFeature final : public Object {
 public:
  void Setup(const Ptr<config::CampaignFeatureTemplate>& row);
  bool IsEnabled() const;     // it exists for this player
  bool TestUnlocked() const;  // and he has come far enough

  Ptr<config::CampaignFeatureTemplate> Template;
  Ptr<config::StarMilestoneTemplate> UnlockMilestone;  // none unless a milestone is all that it takes
  Ptr<config::VenueTemplate> UnlockVenue;              // what that milestone gives, if it is a venue

 private:
  Inject<logic::Requirements> requirements;
};

// The features that were enabled for the player when the session began.
class CampaignFeaturesClientSystem final : public Object {
 public:
  std::vector<CampaignFeature*> GetCampaignFeaturesForMilestone(const config::StarMilestoneTemplate* milestone) const;
  CampaignFeature* GetCampaignFeature(const config::CampaignFeatureTemplate* row) const;  // none: not enabled
  CampaignFeature* GetCampaignFeature(std::uint32_t featureId) const;

  void OnInjected() override;

 private:
  Inject<DiContainer> container;
  Inject<config::GameConfig> gameConfig;
  std::vector<Ref<CampaignFeature>> campaignFeatures;  // in the configuration's order
};

}  // namespace lumaro
