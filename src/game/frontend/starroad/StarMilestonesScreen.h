/*
 * Shows the star road as a dialog and, once it has faded in, works off the venues whose unlock
 * steps are still unseen. The transition overrides carry the whole run: the opening position
 * first, then the celebration, and at the end the clean-up and the close callback. Setup belongs
 * before Enter, as the callback is taken when the dialog has gone.
 */
#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/milestones/StarMilestonesSystem.h"

namespace lumaro::logic {
class Requirements;
class UserTransactions;
class VenueUnlockedTransactionStep;
}  // namespace lumaro::logic

namespace lumaro {

class ActionsSystem;
class CurrencyHUD;
class CurrencyTotalizerElement;
class Face;
class PlaySongScreenController;
class StarMilestonesScreenController;
class StarMilestonesScreenListElement;
class StarMilestonesScreenVenueRewardFlow;
class TransactionStepRewarderHelper;
class UIButton;
struct FtueTriggerEvent;

// The road, opened where the player stands. When he has reached new venues it climbs to the highest and celebrates that
// one.
class StarMilestonesScreen final : public UIDialog {
 public:
  void Setup(Callback<> onClose) { onClosed = std::move(onClose); }

  BackKey OnBackKey() override;
  void OnInjected() override;
  void OnUpdate() override;

 protected:
  Task<> TransitionIn() override;
  void OnTransitionInComplete() override;
  void OnTransitionOutComplete() override;

 private:
  using VenueSteps = std::vector<Ref<logic::VenueUnlockedTransactionStep>>;

  // More than a query: steps whose venue is not on the road are marked as seen on the way.
  VenueSteps VenuesToCelebrate();  // the lowest first
  const logic::StarMilestoneGroup* CurrentProgress();
  // Null when no tour is due, because the requirement is absent or not met, or the road has too
  // few venues.
  const logic::StarMilestoneGroup* StartOfFtueScroll();
  Task<> PostTransitionInAnimations(VenueSteps steps);
  void PassQuietly(logic::VenueUnlockedTransactionStep& step);

  Inject<ActionsSystem> actions;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<StarMilestonesScreenController> controller;
  Inject<TransactionStepRewarderHelper> rewarder;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<logic::Requirements> requirements;
  Inject<logic::StarMilestonesSystem> starMilestonesSystem;
  Inject<logic::UserCurrencies> userCurrencies;
  Inject<logic::UserTransactions> transactions;

  Ref<StarMilestonesScreenListElement> milestoneScreenListElement;
  Ref<StarMilestonesScreenVenueRewardFlow> rewardFlow;
  Ref<Face> starCountLabel;
  Ref<CurrencyTotalizerElement> currencyTotalizer;
  Ref<UIButton> closeButton;
  // Counted in venues from the start of the road; values below 2 act as 2.
  int ftueScrollFromVenueNum = 4;
  float ftueScrollDuration = 2;  // seconds

  Callback<> onClosed;
  // Fetched in TransitionIn; PassQuietly uses it without a check, so it must run after that.
  Ref<CurrencyHUD> currencyBar;
  // Set from the start of PostTransitionInAnimations until the reward flow has finished.
  bool isCelebrating = false;

 public:
  using Self = StarMilestonesScreen;
  using Authored =
      Fields<UIDialog, &Self::milestoneScreenListElement, &Self::rewardFlow, &Self::starCountLabel,
             &Self::currencyTotalizer, &Self::closeButton, &Self::ftueScrollFromVenueNum, &Self::ftueScrollDuration>;
};

}  // namespace lumaro
