#pragma once
#include "game/ui/currency/ICurrencyBar.h"
#include "game/ui/screens/EdgeScreen.h"

namespace lumaro {

class CurrencyTotalizerElement;
class CurrencyUpdater;
class FlyingCurrencies;

// Fired on the event bus.
struct SetCurrencyHUDVisibility {
  bool Visible;
};

// Settings for the coins that fly into the bar.
struct CurrencyFlight {
  // null: `from` is the middle of the screen, and `to` the counter that was registered last.
  Ref<RectTransform> from{}, to{};
  // arguments: how many coins have landed, and their share of all coins.
  Callback<int, float> onSingleElementComplete{};
  Callback<> onComplete{};
  int fixedAmount = -1;  // above 0: this many coins fly, even if the player has gained nothing
  bool lockInteractions = false;
};

// The bar at the top of the menus with the player's currencies. Other screens can register their own counters, so that
// all counters of a currency change together. A reward is only added when it is presented to the player: coins fly into
// the bar, and each coin increases the number.
//   bar->UpdateCurrency(step, {.from = chest, .onComplete = {this, &Rewards::Next}});
class CurrencyHUD final : public EdgeScreen {
 public:
  using Flight = CurrencyFlight;

  void RegisterTotalizer(CurrencyTotalizerElement* counter);
  void UnregisterTotalizer(CurrencyTotalizerElement* counter);
  const std::vector<Ref<CurrencyTotalizerElement>>& Counters() const { return counters; }
  CurrencyTotalizerElement* GetFirstTotalizerElement(const config::CurrencyDefinition* currency) const;
  // Coins of this currency land here.
  RectTransform* GetTotalizerIconTransform(const config::CurrencyDefinition* currency) const;

  void UpdateCurrencyToLastSeenValue(const config::CurrencyDefinition* currency);
  void UpdateCurrenciesToLastSeenValue(const std::vector<Ptr<config::CurrencyDefinition>>& currencies);
  void UpdateAllToLastSeenValue();
  // Shows what the player owns now. Coins that are still flying are added when they land.
  void UpdateCurrencyToCurrent(const config::CurrencyDefinition* currency);
  // A loss is shown at once, without flying coins.
  void UpdateCurrency(const Ref<logic::CurrencyTransactionStep>& step, Flight flight = {});
  bool AnimatingCurrency() const;

  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  std::vector<Ref<CurrencyTotalizerElement>> CountersOf(const config::CurrencyDefinition* currency) const;
  void AnimateCurrency(const logic::CurrencyTransactionStep& step, const Flight& flight);

  Inject<FlyingCurrencies> flyingCurrencies;
  Inject<logic::UserCurrencies> userCurrencies;
  std::vector<Ref<CurrencyTotalizerElement>> counters;  // the bar's own counters come first
  Ref<RectTransform> fallbackCurrencyAnimateFromPoint;
  // Currencies whose counters are changing now.
  OrderedMap<std::uint32_t, Ref<CurrencyUpdater>> currencyUpdatersByCurrencyId;

 public:
  using Authored = Fields<EdgeScreen, &CurrencyHUD::counters, &CurrencyHUD::fallbackCurrencyAnimateFromPoint>;
};

// Lets the steps of a reward chain use the bar.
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
