#pragma once
#include "engine/scene/Authored.h"
#include "game/frontend/profile/starroad/celebration/VenueRewardKinds.h"
#include "game/ui/UIElement.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"

namespace lumaro {

class FlowMotion;
class StarMilestonesScreenVenueRewardFlow_CurrencyReward;
class StarMilestonesScreenVenueRewardFlow_DeluxeUnlocked;
class StarMilestonesScreenVenueRewardFlow_FeatureUnlocks;
class StarMilestonesScreenVenueRewardFlow_NewGachaBoxes;
class StarMilestonesScreenVenueRewardFlow_NewSongs;
class StarMilestonesScreenVenueRewardFlow_VenueBadge;
class UIButton;
class VenueElement;

// Celebrates a new venue. It has one page for each kind of reward, and the player continues with a button. The object
// is active only during the celebration. Template: Managed/starroad/Celebration.
class StarMilestonesScreenVenueRewardFlow final : public UIElement {
 public:
  void SetFeatureFlagsSeen(const logic::StarMilestoneGroup& venueGroup);  // for the features that the venue unlocks

  void Setup(const logic::StarMilestoneGroup& venueGroup);
  bool NeedsRewardSequence() const;
  Task<> PlayRewardSequence();
  bool ShouldShowLerpToNext() const { return !hasOpenedBox; }  // false: the road closes to open the venue's box

  void OnInjected() override;

 private:
  using Kind = StarMilestonesScreenVenueRewardFlow_Kind;

  std::vector<Ref<Kind>> Kinds() const;  // those that the template has, in the order in which they are shown
  Task<> ShowPage(Ref<Kind> kind);
  Task<> FadeOut();

  Inject<ICoroutineRunner> runner;

  Ref<FlowMotion> enterAnimation, closeAnimation;
  Ref<VenueElement> venueElement;
  Ref<UIButton> continueButton;
  Ref<StarMilestonesScreenVenueRewardFlow_VenueBadge> venueBadgeRewardFlow;
  Ref<StarMilestonesScreenVenueRewardFlow_FeatureUnlocks> featureUnlockRewardFlow;
  Ref<StarMilestonesScreenVenueRewardFlow_DeluxeUnlocked> deluxeUnlockedRewardFlow;
  Ref<StarMilestonesScreenVenueRewardFlow_NewSongs> newSongsRewardFlow;
  Ref<StarMilestonesScreenVenueRewardFlow_CurrencyReward> currencyRewardFlow;
  Ref<StarMilestonesScreenVenueRewardFlow_NewGachaBoxes> newGachaBoxesFlow;

  bool wasContinued = false, hasOpenedBox = false;

 public:
  using Self = StarMilestonesScreenVenueRewardFlow;
  using Authored =
      Fields<UIElement, &Self::enterAnimation, &Self::closeAnimation, &Self::venueElement, &Self::continueButton,
             &Self::venueBadgeRewardFlow, &Self::featureUnlockRewardFlow, &Self::deluxeUnlockedRewardFlow,
             &Self::newSongsRewardFlow, &Self::currencyRewardFlow, &Self::newGachaBoxesFlow>;
};

}  // namespace lumaro
