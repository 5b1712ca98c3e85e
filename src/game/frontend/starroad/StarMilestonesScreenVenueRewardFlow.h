#pragma once
#include "game/ui/UIElement.h"
#include "logic/milestones/StarMilestonesSystem.h"

namespace lumaro::logic {
class CampaignSongsSystem;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class ActionsSystem;
class CampaignFeature;
class CampaignFeatureListElement;
class CampaignFeaturesClientSystem;
class EngineFactory;
class RewardElement;
class SongInfoElement;
class StarMilestonesScreenController;
class SwayText;
class UIButton;
class VenueElement;

// A venue is reached: one page with its badge, the features and songs that it opens and its presents. When the player
// has read it, the presents are his: money first, then the box.
class StarMilestonesScreenVenueRewardFlow final : public UIElement {
 public:
  Task<> PlayRewardSequence(logic::StarMilestoneGroup group);
  void OnInjected() override;

 private:
  template <class T> T* AddCopyOf(const Ref<T>& prefab);
  void ShowNewSongs(const config::VenueTemplate* venue);
  void RewardSequenceFinished(const std::vector<CampaignFeature*>& features);

  Inject<ActionsSystem> actions;
  Inject<CampaignFeaturesClientSystem> campaignFeatures;
  Inject<EngineFactory> engineFactory;
  Inject<StarMilestonesScreenController> controller;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::VexorLegacyClient> vexorClient;

  Ref<VenueElement> venueElement;
  Ref<CampaignFeatureListElement> featureList;
  Ref<SceneObject> deluxeUnlocked;
  Ref<SwayText> beatmapsUnlockedText;
  Ref<SongInfoElement> songPrefab;
  Ref<RewardElement> rewardPrefab;
  Ref<UIButton> continueButton;
  int mostSongsShown = 4;

  std::vector<Ref<SceneObject>> copies;
  bool hasBeenRead = false;

 public:
  using Self = StarMilestonesScreenVenueRewardFlow;
  using Authored =
      Fields<UIElement, &Self::venueElement, &Self::featureList, &Self::deluxeUnlocked, &Self::beatmapsUnlockedText,
             &Self::songPrefab, &Self::rewardPrefab, &Self::continueButton, &Self::mostSongsShown>;
};

}  // namespace lumaro
