#pragma once
#include "game/ui/currency/CurrencyTotalizerElement.h"

namespace lumaro::logic {
class StarMilestonesSystem;
}  // namespace lumaro::logic

namespace lumaro {

class CurrencyHUD;
class Face;
class ProgressBar;
class ScreenManager;

// Fired when the star counter on the home screen shows a new value.
struct StarMilestoneTotalizerUpdated {
  int NewValue = 0;
  bool NewVenueMilestone = false;  // the value belongs to another venue than the previous one
  Ptr<config::VenueTemplate> NewVenueTemplate;
};

// The stars on the home screen: a bar shows the progress to the next venue, with the rewards on it.
// The rear bar shows a new value at once, and the front bar follows slowly.
class StarMilestonesHomescreenTotalizer final : public CurrencyTotalizerElement {
 public:
  void SetElementSizes(float widthOfReward, float barWidth);  // in canvas units
  int GetLastSeenValue() const;
  bool IsFillingUpBar() const { return isFillingUpBar; }

  void SetNewValue(int newValue, CurrencyTotaliserSource source = CurrencyTotaliserSource::FromCode) override;
  void OnInjected() override {}  // drawing needs services of other elements, which do not have them yet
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
  Ref<Face> requiredValueLabel;  // the stars that the next venue needs
  float barFillTimeUntilUpdateSecs = 0.75f;
  float barFillSpeed = 2;               // full bar widths per second
  float barPercentFudgeAmount = 0.02f;  // added when the value is exactly at a reward

  Ptr<config::VenueTemplate> lastVenueTemplate;
  std::optional<double> timeToUpdateFrontBar;
  Ref<CurrencyHUD> currencyHud;
  float rewardWidth = 0, containerWidth = 1;
  bool hasStarted = false, isFillingUpBar = false;

 public:
  using Self = StarMilestonesHomescreenTotalizer;
  using Authored =
      Fields<CurrencyTotalizerElement, &Self::progressBarFillBehind, &Self::progressBarFill, &Self::requiredValueLabel,
             &Self::barFillTimeUntilUpdateSecs, &Self::barFillSpeed, &Self::barPercentFudgeAmount>;
};

}  // namespace lumaro
