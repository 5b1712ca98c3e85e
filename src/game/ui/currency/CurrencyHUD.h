#pragma once
#include "game/ui/motion/chain/GameChainSteps.h"
#include "game/ui/screens/EdgeScreen.h"

namespace lumaro {

class CurrencyTotalizerElement;
class CurrencyUpdater;
class FlyingCurrencies;

// on the event bus
struct SetCurrencyHUDVisibility {
  bool Visible;
};

// How a reward gets into the bar.
struct CurrencyFlight {
  Ref<RectTransform> from{}, to{};  // none: the middle of the screen; the counter that was registered last
  Callback<int, float> onSingleElementComplete{};  // how many coins have landed, and which share
  Callback<> onComplete{};
  int fixedAmount = -1;  // from 1 on coins fly even if nothing was gained
  bool lockInteractions = false;
};

// What the player owns, at the top of the menus. Other screens lend it their own counters, so that all of a currency
// move together. It shows what the player has been told of: a reward flies in when it is presented, and counts as it
// lands.
//   bar->UpdateCurrency(step, {.from = chest, .onComplete = {this, &Rewards::Next}});
class CurrencyHUD final : public EdgeScreen {
 public:
  using Flight = CurrencyFlight;

  void RegisterTotalizer(CurrencyTotalizerElement* counter);
  void UnregisterTotalizer(CurrencyTotalizerElement* counter);
  CurrencyTotalizerElement* GetFirstTotalizerElement(const config::CurrencyDefinition* currency) const;
  RectTransform* GetTotalizerIconTransform(const config::CurrencyDefinition* currency) const;  // where its coins land

  void UpdateCurrencyToLastSeenValue(const config::CurrencyDefinition* currency);
  void UpdateCurrenciesToLastSeenValue(const std::vector<Ptr<config::CurrencyDefinition>>& currencies);
  void UpdateCurrencyToCurrent(const config::CurrencyDefinition* currency);
  // what was spent is gone at once
  void UpdateCurrency(const Ref<logic::CurrencyTransactionStep>& step, Flight flight = {});
  bool AnimatingCurrency() const;

  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  std::vector<Ref<CurrencyTotalizerElement>> CountersOf(const config::CurrencyDefinition* currency) const;
  void AnimateCurrency(const logic::CurrencyTransactionStep& step, const Flight& flight);

  Inject<FlyingCurrencies> flyingCurrencies;
  std::vector<Ref<CurrencyTotalizerElement>> counters;  // its own first
  Ref<RectTransform> fallbackCurrencyAnimateFromPoint;
  OrderedMap<std::uint32_t, Ref<CurrencyUpdater>> currencyUpdatersByCurrencyId;  // while they count

 public:
  using Authored = Fields<EdgeScreen, &CurrencyHUD::counters, &CurrencyHUD::fallbackCurrencyAnimateFromPoint>;
};

// The bar as chains of rewards know it.
class CurrencyBar final : public Object, public ICurrencyBar {
 public:
  Task<> EnsureLoaded() override;
  bool IsVisible() const override { return hud && hud->IsVisible(); }
  void SetVisible(bool visible, bool instant) override;
  void UpdateCurrency(const Ref<logic::CurrencyTransactionStep>& step, const Ref<RectTransform>& from,
                      Callback<> onComplete) override;

 private:
  Inject<ScreenManager> screenManager;
  Ref<CurrencyHUD> hud;
};

}  // namespace lumaro
