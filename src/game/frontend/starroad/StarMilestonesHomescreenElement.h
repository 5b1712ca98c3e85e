#pragma once
#include "game/frontend/starroad/StarMilestonesScreenController.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"

namespace lumaro {

class CurrencyHUD;
class ProgressBar;
class RewardElement;

// The road's chip at home, and the counter that a song's stars fly into: a bar from the player's venue to the next, on
// which every reward has the same room, and the next of these rewards. A tap opens the road.
class StarMilestonesHomescreenElement final : public CurrencyTotalizerElement {
 public:
  void SetNewValue(int newValue, CurrencyTotaliserSource source = CurrencyTotaliserSource::FromCode) override;
  void StartCurrencyChange() override;
  void EndCurrencyChange() override;
  void OnInjected() override;
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  void ShowNextReward(int stars);

  Inject<ScreenManager> screenManager;
  Inject<StarMilestonesScreenController> controller;
  Inject<Signal<StarMilestoneClaimedEvent>> milestoneClaimed;
  Inject<logic::StarMilestonesSystem> starMilestonesSystem;
  Ref<UIButton> toScreenButton;
  Ref<Face> starsLabel;
  Ref<ProgressBar> progressBar;
  Ref<RewardElement> rewardElement;
  Ref<CurrencyHUD> currencyHud;

 public:
  using Self = StarMilestonesHomescreenElement;
  using Authored = Fields<CurrencyTotalizerElement, &Self::toScreenButton, &Self::starsLabel, &Self::progressBar,
                          &Self::rewardElement>;
};

}  // namespace lumaro
