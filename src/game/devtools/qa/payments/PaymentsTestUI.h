#pragma once
#include "engine/ui/Toggle.h"
#include "game/services/payments/PaymentSystem.h"
#include "game/services/payments/testmode/PaymentsTestSettings.h"
#include "game/ui/input/BackKey.h"

namespace lumaro {

class EngineFactory;
class IBackButton;
class PaymentTestToggle;

// A panel to test payments. It has a switch for the test mode, a switch for each kind of failure, and a hard reset.
// The test mode is stored at once. The other switches are stored by Apply, which restarts the game.
class PaymentsTestUI final : public Component, public IBackKeyListener {
 public:
  // Returns null when the template is missing.
  static PaymentsTestUI* Show(EngineFactory& factory, Callback<> restartApp,
                              Ref<payments::PaymentSystem> paymentSystem);

  // Adds a switch to the panel. The hint tells the tester what should happen.
  void AddToggle(const std::string& description, bool isOn, Callback<bool> set, const std::string& hint);
  void Clear();
  void HardReset();
  void Apply();
  BackKey OnBackKey() override;  // closes the panel

 private:
  void Populate();
  void ToggleTester(bool isOn);
  void TogglePendingPurchases(bool pending);
  void FinishHardReset();

  Ref<engine::Toggle> testerEnabled;
  Ref<SceneObject> ToggleContainer, TogglePrefab, disabledOverlay;
  Ref<UIButton> clearButton, hardResetButton, applyButton, closeButton;

  Inject<IBackButton> backButton;
  Inject<EngineFactory> engineFactory;
  Inject<IPrefsStorage> prefs;
  Inject<payments::PaymentsTestSettings> settings;
  std::vector<Ref<PaymentTestToggle>> toggles;
  Callback<> restartApp;
  Ref<payments::PaymentSystem> paymentSystem;

 public:
  using Self = PaymentsTestUI;
  using Authored =
      Fields<Component, &Self::testerEnabled, &Self::ToggleContainer, &Self::TogglePrefab, &Self::disabledOverlay,
             &Self::clearButton, &Self::hardResetButton, &Self::applyButton, &Self::closeButton>;
};

}  // namespace lumaro
