#pragma once
#include "game/ui/currency/CurrencyTotalizerElement.h"

namespace lumaro::logic {
class StarMilestonesSystem;
}  // namespace lumaro::logic

namespace lumaro {

class CurrencyHUD;
class ProgressBar;
class ScreenManager;
class SwayText;

// The star counter on the home screen has a new value.
struct StarMilestoneTotalizerUpdated {
  int NewValue = 0;
  bool NewVenueMilestone = false;  // the value lies in another venue than the last one
  Ptr<config::VenueTemplate> NewVenueTemplate;
};

// The counter that a song's stars fly into, with a bar from the player's venue to the next. The bar fills gap by gap
// between the reward icons on it. The bar behind jumps to a new value, and the one in front follows it.
class StarMilestonesHomescreenTotalizer final : public CurrencyTotalizerElement {
 public:
  void SetElementSizes(float rewardIconWidth, float barWidth);  // canvas units
  int GetLastSeenValue() const;
  bool IsFillingUpBar() const { return isFillingUpBar; }

  void SetNewValue(int newValue, CurrencyTotaliserSource source = CurrencyTotaliserSource::FromCode) override;
  void OnInjected() override {}  // it must not draw before the widgets around it have their services
  void OnStarted() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  void UpdateToValue(int stars);
  float FillFor(int stars) const;
  void SetFilling(bool filling);

  Inject<ScreenManager> screenManager;
  Inject<Signal<StarMilestoneTotalizerUpdated>> updatedEvent;
  Inject<logic::StarMilestonesSystem> starMilestonesSystem;

  Ref<ProgressBar> progressBarFillBehind, progressBarFill;
  Ref<SwayText> starsLabel;
  float barFillTimeUntilUpdateSecs = 0.75f;
  float barFillSpeed = 2;               // bars per second
  float barPercentFudgeAmount = 0.02f;  // added when the value sits exactly on a reward

  Ptr<config::VenueTemplate> lastVenueTemplate;
  std::optional<double> timeToUpdateFrontBar;
  Ref<CurrencyHUD> currencyHud;
  float rewardWidth = 0, containerWidth = 1;
  bool hasStarted = false, isFillingUpBar = false;

 public:
  using Self = StarMilestonesHomescreenTotalizer;
  using Authored =
      Fields<CurrencyTotalizerElement, &Self::progressBarFillBehind, &Self::progressBarFill, &Self::starsLabel,
             &Self::barFillTimeUntilUpdateSecs, &Self::barFillSpeed, &Self::barPercentFudgeAmount>;
};

}  // namespace lumaro
