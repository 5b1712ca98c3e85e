#pragma once
#include "engine/scene/Component.h"

namespace lumaro {

class CurrencyHUD;
class CurrencyTotalizerElement;
class ScreenManager;

// Beside the currency counter of a dialog: while it is shown, the counter moves with the bar's.
class DialogTotalizer final : public Component {
 public:
  void OnStarted() override { RegisterCurrencyHud(); }
  void OnEnabled() override { RegisterCurrencyHud(); }
  void OnDisabled() override { UnregisterCurrencyHud(); }

 private:
  void RegisterCurrencyHud();
  void UnregisterCurrencyHud();

  Inject<ScreenManager> screenManager;

  Ref<CurrencyHUD> bar;  // a song has none
};

}  // namespace lumaro
