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

// The bar from one season level to the next. While it is registered with the currency bar, season points fly into it.
// Other screens borrow the template Managed/seasons/LevelBar, and call Register when they open and Unregister when
// they close.
class SeasonLevelProgressBar final : public CurrencyTotalizerElement {
 public:
  void Register();
  void Unregister();

  // With an override k it shows the way from level k - 1 to level k, so that it can end full.
  void Draw(float seasonPoints, std::optional<int> levelIndexOverride = {});
  Task<> CountUp(int from, int to, Func<float> speed);  // within one level

  float FillPercent() const;  // 0 to 1
  std::optional<float> DrawnPoints() const { return drawnPoints; }
  bool IsFillingUpBar() const { return isFillingUpBar; }
  Signal<int> OnDrawn;  // with the points

  config::CurrencyDefinition* Currency() const override;
  void SetNewValue(int newValue, CurrencyTotaliserSource source = CurrencyTotaliserSource::FromCode) override;
  void StartCurrencyChange() override { SetFilling(true); }
  void EndCurrencyChange() override { SetFilling(false); }
  void OnInjected() override {}  // it must not draw before the widgets around it have their services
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
  Ref<SwayText> seasonLevelTxt, currentSeasonLevelTxt, amountsTxt;  // each may be missing
  Ref<FlowMotion> digitChangedAni;                                  // may be missing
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
