#pragma once
#include "engine/scene/Authored.h"
#include "game/frontend/songinfo/grades/MedalCountAchievedSongElement.h"
#include "game/ui/UIElement.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "logic/Systems.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"

namespace lumaro::logic {
class UserStarMilestoneGachaBoxes;
}  // namespace lumaro::logic

namespace lumaro {

class ActionsSystem;
class BadgeElement;
class CampaignFeature;
class CampaignFeatureListElement;
class CampaignFeaturesClientSystem;
class CurrencyTotalizerElement;
class DynamicContextImage;
class EngineFactory;
class ProfileElement;
class RewardElement;
class ScreenManager;
class SocialPlayers;
class SongInfoElement;
class StarMilestonesScreenController;
class SwayText;
class TransactionStepRewarderHelper;
class VenueElement;

// Base class for one page of a venue's celebration. Its object is active while the page is shown.
class StarMilestonesScreenVenueRewardFlow_Kind : public UIElement {
 public:
  virtual void Setup(const logic::StarMilestoneGroup& group, config::VenueTemplate& venue) = 0;
  bool HasSomethingToAnimate() const { return hasSomethingToAnimate; }

  virtual std::string ButtonTextId() const { return "star-road-continue"; }
  virtual Task<> OnContinued() { return {}; }  // the page stays visible until this task has ended

  using Authored = Fields<UIElement>;

 protected:
  bool hasSomethingToAnimate = false;
};

// Shows the venue's badge next to the previous one, and the player with the new badge.
class StarMilestonesScreenVenueRewardFlow_VenueBadge final : public StarMilestonesScreenVenueRewardFlow_Kind {
 public:
  void Setup(const logic::StarMilestoneGroup& group, config::VenueTemplate& venue) override;

 private:
  Inject<SocialPlayers> socialPlayers;
  Inject<logic::StarMilestonesSystem> starMilestonesSystem;

  Ref<VenueElement> venueElement;
  Ref<ProfileElement> profileElement;
  Ref<BadgeElement> previousBadgeElement;
  Ref<SceneObject> previousBadgeRoot;

 public:
  using Self = StarMilestonesScreenVenueRewardFlow_VenueBadge;
  using Authored = Fields<UIElement, &Self::venueElement, &Self::profileElement, &Self::previousBadgeElement,
                          &Self::previousBadgeRoot>;
};

// Lists the features that the venue unlocks. Features without an unlock animation are not listed, but they are unlocked
// as well.
class StarMilestonesScreenVenueRewardFlow_FeatureUnlocks final : public StarMilestonesScreenVenueRewardFlow_Kind {
 public:
  void SetFlagsSeen(const logic::StarMilestoneGroup& group);
  void Setup(const logic::StarMilestoneGroup& group, config::VenueTemplate& venue) override;
  void RewardSequenceFinished();  // runs the features' actions

 private:
  std::vector<CampaignFeature*> FeaturesOf(const logic::StarMilestoneGroup& group) const;

  Inject<ActionsSystem> actions;
  Inject<CampaignFeaturesClientSystem> campaignFeatures;
  Inject<logic::VexorLegacyClient> vexorClient;

  Ref<CampaignFeatureListElement> featureList;

  std::vector<CampaignFeature*> unlockedFeatures;

 public:
  using Authored = Fields<UIElement, &StarMilestonesScreenVenueRewardFlow_FeatureUnlocks::featureList>;
};

// Shown for the venue that unlocks deluxe beatmaps.
class StarMilestonesScreenVenueRewardFlow_DeluxeUnlocked final : public StarMilestonesScreenVenueRewardFlow_Kind {
 public:
  void Setup(const logic::StarMilestoneGroup& group, config::VenueTemplate& venue) override;

 private:
  Inject<config::GameConfig> gameConfig;
};

// Lists all songs of the venue. They appear from the last to the first, while a long list scrolls from its end to its
// top. A touch makes this faster. When the player continues, the songs go into a box. Of a long list, only the first
// songs move.
class StarMilestonesScreenVenueRewardFlow_NewSongs final : public StarMilestonesScreenVenueRewardFlow_Kind {
 public:
  void Setup(const logic::StarMilestoneGroup& group, config::VenueTemplate& venue) override;

  void OnInjected() override { tiles = {engineFactory.get(), elementPrefab}; }
  void OnEnabled() override {
    songsAppear->Play();
    StartCoroutine(ScrollToTop());
  }
  Task<> OnContinued() override { return songsIntoBox->PlayCoroutine(); }

 private:
  Task<> ScrollToTop();

  Inject<EngineFactory> engineFactory;
  Inject<logic::CampaignSongsSystem> campaignSongs;

  Ref<MedalCountAchievedSongElement> elementPrefab;
  Ref<ScrollView> scrollRect;
  Ref<SwayText> beatmapsUnlockedText;
  Ref<FlowChain> songsAppear, songsIntoBox;
  // Steps of these two chains. Setup puts the animations of all songs into them.
  Ref<MultiChainStep> animateElementsIn, animateElementsUp, animateElementsWait, animateElementsDown;
  Ref<Transform> animateUpTarget, animateDownTarget;
  bool reverseElementAnims = true;               // true: from the last song, which is next to the box, to the first
  float ScrollDelay = 0.8f, ScrollDuration = 2;  // seconds
  float ScrollSkipSpeed = 4;                     // how many times as fast the list scrolls after a touch
  std::string newSongsDescriptionLocId = "milestone-screen-venue-new-songs-available";

  LocalPrefabPool<MedalCountAchievedSongElement> tiles;

 public:
  using Self = StarMilestonesScreenVenueRewardFlow_NewSongs;
  using Authored =
      Fields<UIElement, &Self::elementPrefab, &Self::scrollRect, &Self::beatmapsUnlockedText, &Self::songsAppear,
             &Self::songsIntoBox, &Self::animateElementsIn, &Self::animateElementsUp, &Self::animateElementsWait,
             &Self::animateElementsDown, &Self::animateUpTarget, &Self::animateDownTarget, &Self::reverseElementAnims,
             &Self::ScrollDelay, &Self::ScrollDuration, &Self::ScrollSkipSpeed, &Self::newSongsDescriptionLocId>;
};

// Shows the venue's currency reward. It is claimed in Setup, and flies into the page's counter when the player
// continues.
class StarMilestonesScreenVenueRewardFlow_CurrencyReward final : public StarMilestonesScreenVenueRewardFlow_Kind {
 public:
  void Setup(const logic::StarMilestoneGroup& group, config::VenueTemplate& venue) override;
  std::string ButtonTextId() const override { return "reward-card-claim"; }
  Task<> OnContinued() override { return ClaimCoroutine(); }

 private:
  Task<> ClaimCoroutine();

  Inject<ScreenManager> screenManager;
  Inject<StarMilestonesScreenController> controller;
  Inject<TransactionStepRewarderHelper> rewarder;

  Ref<RewardElement> rewardElement;
  Ref<CurrencyTotalizerElement> currencyTotalizer;

  Ref<logic::CurrencyTransactionStep> claimedCurrencyStep;

 public:
  using Self = StarMilestonesScreenVenueRewardFlow_CurrencyReward;
  using Authored = Fields<UIElement, &Self::rewardElement, &Self::currencyTotalizer>;
};

// Shows the venue's box if it can be opened now. Otherwise the box stays on the road.
class StarMilestonesScreenVenueRewardFlow_NewGachaBoxes final : public StarMilestonesScreenVenueRewardFlow_Kind {
 public:
  void Setup(const logic::StarMilestoneGroup& group, config::VenueTemplate& venue) override;
  std::string ButtonTextId() const override { return needsWishes ? "edit-wishlist-button" : "button-open"; }
  Task<> OnContinued() override;   // lets the player choose the missing wishes
  bool OpenGachaBoxIfNecessary();  // true: the box is being claimed

 private:
  Inject<EventBus> eventBus;
  Inject<ScreenManager> screenManager;
  Inject<StarMilestonesScreenController> controller;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Inject<logic::UserStarMilestoneGachaBoxes> milestoneBoxes;
  Inject<logic::UserStarMilestones> userStarMilestones;

  Ref<DynamicContextImage> gachaBoxImage;
  Ref<SwayText> gachaBoxDescription;

  const logic::StarMilestoneGroup* milestoneGroup = nullptr;
  Ptr<config::StarMilestoneTemplate> gachaBoxMilestone;
  bool needsWishes = false;

 public:
  using Self = StarMilestonesScreenVenueRewardFlow_NewGachaBoxes;
  using Authored = Fields<UIElement, &Self::gachaBoxImage, &Self::gachaBoxDescription>;
};

}  // namespace lumaro
