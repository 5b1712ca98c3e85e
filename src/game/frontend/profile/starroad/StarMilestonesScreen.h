#pragma once
#include "engine/scene/Authored.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/rewards/transactions/TransactionStep.h"

namespace lumaro::logic {
class VenueUnlockedTransactionStep;
}  // namespace lumaro::logic

namespace lumaro {

class ActionsSystem;
class Face;
class FlowMotion;
class ProfileScreenController;
class ScreenManager;
class StarMilestonesScreenController;
class StarMilestonesScreenListElement;
class StarMilestonesScreenModel;
class StarMilestonesScreenSongPreviewer;
class StarMilestonesScreenVenueRewardFlow;
class TransactionStepRewarderHelper;
struct EnableTabsEvent;
struct FtueTriggerEvent;

// The star road, in the Journey tab of the profile screen. It opens at the player's position. If the player has reached
// new venues, it scrolls to the highest one and celebrates it.
class StarMilestonesScreen final : public UIElement {
 public:
  using Group = logic::StarMilestoneGroup;

  void SetFocusMilestone(const Group* group) { milestoneToFocusOn = group; }  // applies to the next AnimateIn()
  Task<> AnimateIn();
  void AnimateOut();
  void OnStarsUpdated();

  bool AnimatingIn() const { return animatingIn; }
  bool IsLerping() const;
  bool ShowingRewardProcess() const;
  bool HasTransitionInAnimationsToShow() const;
  const config::VenueTemplate* CurrentVenue() const;  // null if the road has none

  void OnInjected() override;

 private:
  using VenueStep = Ref<logic::VenueUnlockedTransactionStep>;
  using CurrencyStepSeen = logic::TransactionStepSeenEvent<logic::CurrencyTransactionStep>;

  void OnCurrencyStepSeenEvent(const CurrencyStepSeen& event);
  void MoveToCurrentProgress();
  const Group* FindStartOfFtueScroll() const;
  Task<> FtueScrollToTopAni();

  std::vector<VenueStep> TakeVenuesToCelebrate();  // the lowest first
  Task<> PostTransitionInAnimations();
  void PassQuietly(logic::VenueUnlockedTransactionStep& step);
  Task<> ScrollOnToCurrentProgress(bool standsAtVenue);

  Inject<ActionsSystem> actions;
  Inject<EventBus> eventBus;
  Inject<ProfileScreenController> profileScreenController;
  Inject<ScreenManager> screenManager;
  Inject<StarMilestonesScreenController> controller;
  Inject<StarMilestonesScreenModel> model;
  Inject<TransactionStepRewarderHelper> rewarder;
  Inject<Signal<CurrencyStepSeen>> currencyStepSeen;
  Inject<Signal<EnableTabsEvent>> enableTabs;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::Requirements> requirements;
  Inject<logic::StarMilestonesSystem> starMilestonesSystem;
  Inject<logic::UserCurrencies> userCurrencies;
  Inject<logic::UserTransactions> transactions;

  Ref<StarMilestonesScreenListElement> milestoneScreenListElement;
  Ref<StarMilestonesScreenSongPreviewer> starMilestonesScreenSongPreviewer;
  Ref<StarMilestonesScreenVenueRewardFlow> rewardFlow;
  Ref<CanvasGroup> screenCanvasGroup;
  Ref<FlowMotion> animateIn;
  Ref<Face> starCountLabel;
  int ftueScrollFromVenueNum = 4;
  float ftueScrollDuration = 2;  // seconds

  const Group* milestoneToFocusOn = nullptr;
  bool animatingIn = false;

 public:
  using Self = StarMilestonesScreen;
  using Authored =
      Fields<UIElement, &Self::milestoneScreenListElement, &Self::starMilestonesScreenSongPreviewer, &Self::rewardFlow,
             &Self::screenCanvasGroup, &Self::animateIn, &Self::starCountLabel, &Self::ftueScrollFromVenueNum,
             &Self::ftueScrollDuration>;
};

}  // namespace lumaro
