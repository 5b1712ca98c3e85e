#pragma once
#include "game/ui/currency/CurrencyTotalizerElement.h"

namespace lumaro::logic {
class UserSeasons;
}  // namespace lumaro::logic

namespace lumaro {

class CurrencyHUD;
class ProgressBar;
class ScreenManager;
class SwayText;

// The way from one level to the next. As a counter of the currency bar it fills while a song's points land in it.
class SeasonLevelProgressBar final : public CurrencyTotalizerElement {
 public:
  void Draw(float seasonPoints);
  Task<> CountUp(int from, int to, Func<float> speed);  // within one level; at its end the bar stays full
  Signal<int> OnDrawn;                                  // with the points

  config::CurrencyDefinition* Currency() const override;
  void SetNewValue(int newValue, CurrencyTotaliserSource source = CurrencyTotaliserSource::FromCode) override;
  void StartCurrencyChange() override;
  void EndCurrencyChange() override;
  void OnInjected() override {}  // it draws only when all around it have their services
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  void DrawWithin(int levelIndex, float seasonPoints);

  Inject<ScreenManager> screenManager;
  Inject<logic::UserSeasons> userSeasons;
  Ref<ProgressBar> bar;
  Ref<SwayText> currentSeasonLevelTxt, amountsTxt;  // may be missing
  bool autoRegisterTotalizer = false;
  Ref<CurrencyHUD> currencyHud;

 public:
  using Self = SeasonLevelProgressBar;
  using Authored = Fields<CurrencyTotalizerElement, &Self::bar, &Self::currentSeasonLevelTxt, &Self::amountsTxt,
                          &Self::autoRegisterTotalizer>;
};

}  // namespace lumaro
