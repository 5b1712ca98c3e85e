#pragma once
#include "game/frontend/home/AbstractPlaySongScreenAddon.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "logic/Systems.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/rewards/transactions/TransactionStep.h"

namespace lumaro::logic {
class StarMilestonesSystem;
}  // namespace lumaro::logic

namespace lumaro {

class EngineFactory;
class FlowMotion;
class RewardCard;
class StarMilestonesHomescreenTotalizer;
class StarMilestonesScreenController;
class UIButton;
class VenueElement;
struct StarMilestoneClaimedEvent;
struct StarMilestoneTotalizerUpdated;

// The star road on the home screen: the player's venue, the next venue, and the rewards between them. A badge shows
// that a reward can be claimed. It uses the number of stars that its counter shows. A tap opens the star road.
class StarMilestonesHomescreenElement final : public AbstractPlaySongScreenAddon {
 public:
  void TransitionIn() override;
  void OnInjected() override;
  void OnStarted() override;
  void OnLateUpdate() override;

 private:
  using VenueSeen = logic::TransactionStepSeenEvent<logic::VenueUnlockedTransactionStep>;
  struct RewardIcon {
    Ref<RewardCard> card;
    Ptr<config::StarMilestoneTemplate> milestone;
  };

  void SetupState(config::VenueTemplate* forVenue);
  void PlaceRewards();
  void OnTotalizerUpdated(const StarMilestoneTotalizerUpdated& event);
  void UpdateClaimAndRewardState();
  void UpdateClaimState(int stars);
  void UpdateRewardStates(int stars);

  Inject<EngineFactory> engineFactory;
  Inject<StarMilestonesScreenController> controller;
  Inject<Signal<StarMilestoneClaimedEvent>> milestoneClaimed;
  Inject<Signal<StarMilestoneTotalizerUpdated>> totalizerUpdated;
  Inject<Signal<VenueSeen>> venueUnlockSeen;
  Inject<logic::StarMilestonesSystem> starMilestonesSystem;
  Inject<logic::UserStarMilestones> userStarMilestones;

  Ref<UIButton> toScreenButton;
  Ref<StarMilestonesHomescreenTotalizer> progressBar;
  Ref<VenueElement> currentVenueElement, nextVenueElement;
  Ref<RectTransform> rewardsContainer;
  Ref<RewardCard> rewardPrefab;
  Ref<FlowMotion> animValueUpdated, animRewardReady;

  LocalPrefabPool<RewardCard> rewardPool;
  std::vector<RewardIcon> rewards;  // one for each group; the card is null if the group has no reward
  float placedForWidth = 0;
  int shownStars = 0;
  bool rewardReadyToClaim = false;

 public:
  using Self = StarMilestonesHomescreenElement;
  using Authored =
      Fields<AbstractPlaySongScreenAddon, &Self::toScreenButton, &Self::progressBar, &Self::currentVenueElement,
             &Self::nextVenueElement, &Self::rewardsContainer, &Self::rewardPrefab, &Self::animValueUpdated,
             &Self::animRewardReady>;
};

}  // namespace lumaro
