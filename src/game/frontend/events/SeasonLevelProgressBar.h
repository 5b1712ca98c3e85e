#pragma once
#include "engine/scene/Authored.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"

namespace lumaro::logic {
class UserSeasons;
struct Season_LeveledUpEvent;
}  // namespace lumaro::logic

namespace lumaro {

class CurrencyHUD;
class FlowMotion;
class ProgressBar;
class ScreenManager;
class SwayText;

// Shows the progress from one season level to the next. Between Register() and Unregister(), season points fly into it.
// Other screens can use the template Managed/seasons/LevelBar: call Register() when the screen opens and Unregister()
// when it closes.
class SeasonLevelProgressBar final : public CurrencyTotalizerElement {
 public:
  void Register();
  void Unregister();

  // With `levelIndexOverride` k, the bar shows the progress from level k - 1 to level k. So it can be full at the end.
  void Draw(float seasonPoints, std::optional<int> levelIndexOverride = {});
  Task<> CountUp(int from, int to, Func<float> speed);  // only within one level

  float FillPercent() const;  // 0 to 1
  std::optional<float> DrawnPoints() const { return drawnPoints; }
  bool IsFillingUpBar() const { return isFillingUpBar; }
  Signal<int> OnDrawn;  // with the displayed points

  config::CurrencyDefinition* Currency() const override;
  void SetNewValue(int newValue, CurrencyTotaliserSource source = CurrencyTotaliserSource::FromCode) override;
  void StartCurrencyChange() override { SetFilling(true); }
  void EndCurrencyChange() override { SetFilling(false); }
  void OnInjected() override {}  // drawing needs services of other elements, which do not have them yet
  void OnStarted() override;
  void OnDestroyed() override { Unregister(); }

 private:
  void OnLeveledUp(const logic::Season_LeveledUpEvent& event);
  void SetFilling(bool filling);
  void DrawCounted(float points, int levelIndex);

  Inject<ScreenManager> screenManager;
  Inject<Signal<logic::Season_LeveledUpEvent>> seasonLevelUp;
  Inject<logic::UserSeasons> userSeasons;

  Ref<ProgressBar> bar;
  Ref<SwayText> seasonLevelTxt, currentSeasonLevelTxt, amountsTxt;  // each can be null
  Ref<FlowMotion> digitChangedAni;                                  // can be null
  bool autoRegisterTotalizer = false;

  std::optional<float> drawnPoints;
  Ref<CurrencyHUD> currencyHud;
  bool isRegistered = false, isFillingUpBar = false;

 public:
  using Self = SeasonLevelProgressBar;
  using Authored = Fields<CurrencyTotalizerElement, &Self::bar, &Self::seasonLevelTxt, &Self::currentSeasonLevelTxt,
                          &Self::amountsTxt, &Self::digitChangedAni, &Self::autoRegisterTotalizer>;
};

}  // namespace lumaro
