#pragma once
#include "engine/scene/Component.h"

namespace lumaro {

class CurrencyHUD;
class CurrencyTotalizerElement;
class ScreenManager;

// Connects the currency counter of a dialog to the one in CurrencyHUD: while the dialog is shown, both count together.
class DialogTotalizer final : public Component {
 public:
  void OnStarted() override { RegisterCurrencyHud(); }
  void OnEnabled() override { RegisterCurrencyHud(); }
  void OnDisabled() override { UnregisterCurrencyHud(); }

 private:
  void RegisterCurrencyHud();
  void UnregisterCurrencyHud();

  Inject<ScreenManager> screenManager;

  Ref<CurrencyHUD> bar;  // null during a song
};

}  // namespace lumaro
