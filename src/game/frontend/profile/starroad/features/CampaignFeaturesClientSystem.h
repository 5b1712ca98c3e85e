#pragma once
#include "data/Ptr.h"
#include "logic/Systems.h"
#include "model/config/campaign.fwd.h"
#include "model/config/game.fwd.h"
#include "model/config/milestones.fwd.h"
#include "model/config/tracks.fwd.h"

namespace lumaro {

// A feature of the game that is unlocked on the star road.
class CampaignFeature final : public Object {
 public:
  void Setup(const Ptr<config::CampaignFeatureTemplate>& row);
  bool IsEnabled() const;     // the feature exists for this player
  bool TestUnlocked() const;  // and the player has unlocked it

  Ptr<config::CampaignFeatureTemplate> Template;
  Ptr<config::StarMilestoneTemplate> UnlockMilestone;  // null unless the feature requires only a milestone
  Ptr<config::VenueTemplate> UnlockVenue;              // the venue of that milestone, or null

 private:
  Inject<logic::Requirements> requirements;
};

// The features that were enabled for the player at the session's start.
class CampaignFeaturesClientSystem final : public Object {
 public:
  std::vector<CampaignFeature*> GetCampaignFeaturesForMilestone(const config::StarMilestoneTemplate* milestone) const;
  CampaignFeature* GetCampaignFeature(const config::CampaignFeatureTemplate* row) const;  // null if it is not enabled
  CampaignFeature* GetCampaignFeature(std::uint32_t featureId) const;

  void OnInjected() override;

 private:
  Inject<DiContainer> container;
  Inject<config::GameConfig> gameConfig;
  std::vector<Ref<CampaignFeature>> campaignFeatures;  // in the configuration's order
};

}  // namespace lumaro
