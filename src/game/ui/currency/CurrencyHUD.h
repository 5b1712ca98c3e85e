#pragma once
#include "game/ui/EdgeScreen.h"
#include "game/ui/motion/chain/GameChainSteps.h"

namespace lumaro {

class CurrencyTotalizerElement;

struct SetCurrencyHUDVisibility { bool Visible; };  // on the event bus

// What the player owns, at the top of the menus. Other screens lend it their own counters, so that all of a currency move
// together. It shows what the player has been told of: a reward counts up when it is presented.
class CurrencyHUD final : public EdgeScreen {
 public:
  void RegisterTotalizer(CurrencyTotalizerElement* counter);
  void UnregisterTotalizer(CurrencyTotalizerElement* counter);
  void UpdateCurrencyToLastSeenValue(const config::CurrencyDefinition* currency);
  void UpdateCurrency(const logic::CurrencyTransactionStep& step, Callback<> onComplete = {});

  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  std::vector<Ref<CurrencyTotalizerElement>> CountersOf(const config::CurrencyDefinition* currency) const;

  std::vector<Ref<CurrencyTotalizerElement>> counters;  // its own first

 public:
  using Authored = Fields<EdgeScreen, &CurrencyHUD::counters>;
};

// The bar as chains of rewards know it.
class CurrencyBar final : public Object, public ICurrencyBar {
 public:
  Task<> EnsureLoaded() override;
  bool IsVisible() const override { return hud && hud->IsVisible(); }
  void SetVisible(bool visible, bool instant) override;
  void UpdateCurrency(const Ref<logic::CurrencyTransactionStep>& step, const Ref<RectTransform>& from, Callback<> onComplete) override;

 private:
  Inject<ScreenManager> screenManager;
  Ref<CurrencyHUD> hud;
};

}  // namespace lumaro
