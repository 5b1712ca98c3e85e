/*
 * Shows a panel of switches that make payments fail or behave in chosen ways. Show creates the
 * panel from its prefab, and Populate builds a row for each entry of the table below and connects
 * the buttons. A switch writes its flag to the settings at once, while Apply saves them and
 * restarts the game. HardReset waits for the payment system, then clears the switches and goes on
 * to Apply.
 */
#include "game/devtools/qa/payments/PaymentsTestUI.h"

#include "engine/assets/Resources.h"
#include "game/devtools/qa/payments/PaymentTestToggle.h"
#include "game/services/payments/IAPLog.h"
#include "game/services/payments/stores/EnginePaymentsPlatform.h"
#include "game/ui/input/IBackButton.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

using Settings = payments::PaymentsTestSettings;

// One row of the panel per entry, in this order. The member pointer lets one setter serve the
// different flags, so a new bool setting needs just an entry here, unless switching it has a side
// effect as PurchaseDeferred does.
static constexpr struct {
  const char* label;
  bool Settings::* setting;
  const char* hint;
} kFailureSwitches[] = {
    {"Fake Store", &Settings::FakeStore, "Forces use of the fake store."},
    {"Connect Failure", &Settings::ConnectFailure, "Game should run. logs warning. Shop will be unavailable."},
    {"Slow Connect", &Settings::SlowConnect, "Game should run. Shop will take 10s to initialize."},
    {"Skip Start Purchase", &Settings::SkipStartPurchase, "Will skip the start purchase to ruin the server"},
    {"Connect Exception", &Settings::ConnectException, "logs warning. shop will be unavailable."},
    {"Cancel Purchase", &Settings::CancelPurchase, "User returned back to shop with no error."},
    {"Consume Failure", &Settings::ConsumePurchaseFailure,
     "Will show error. Product will be rewarded on recovery. consume will silently fail until untoggled but product only rewarded once. Subsequent purchases fail until consume completes"},
    {"Hacking Simulation", &Settings::HackedReceipt,
     "Will show error until the hacked receipt is cleared from the device."},
    {"Retriable Purchase", &Settings::RetryReceipt, "Will trigger a server to error the receipt but instruct a retry."},
    {"Purchase Failure", &Settings::PurchaseFailure,
     "Errors during payment. On recovery no product is rewarded (purchase failed)."},
    {"Query SKUs Failure", &Settings::QueryAvailableSkusFailure,
     "Shop is unavailable (no store skus found with any pricing information)."},
    {"Restore Purchases Failure", &Settings::StartRestorePurchaseFailure, "on ios - should show error message."},
    {"Pending Purchase", &Settings::PurchaseDeferred,
     "Should indicate a process is deferred until it has been accepted."},
    {"Refund Purchase", &Settings::RefundPurchase,
     "Will ask the server to refund the purchase instead of consuming it (google)"},
    {"Start Offline", &Settings::StartOffline,
     "Forces the payments system to start offline and then initialise on first purchase attempt."},
    {"Purchase Offline", &Settings::PurchaseOffline, "Returns offline once the payment has been taken."},
};

PaymentsTestUI* PaymentsTestUI::Show(EngineFactory& factory, Callback<> restartApp,
                                     Ref<payments::PaymentSystem> paymentSystem) {
  const Ref<SceneObject> prefab = Resources::Load<SceneObject>("PaymentsTestUI");
  // The caller must expect null: without the prefab or its component no panel is made.
  if (!prefab || !prefab->GetComponent<PaymentsTestUI>()) return nullptr;
  auto* panel =
      factory.InstantiateFromPrefab(prefab, factory.GetLayer(ScreenLayer::Debug))->GetComponent<PaymentsTestUI>();
  panel->restartApp = std::move(restartApp);
  panel->paymentSystem = std::move(paymentSystem);
  panel->Populate();
  return panel;
}

void PaymentsTestUI::Populate() {
  // The initial state is set before the listener is added, so that opening the panel doesn't call
  // ToggleTester.
  testerEnabled->SetIsOn(settings->IsTestEnabled());
  disabledOverlay->SetActive(!settings->IsTestEnabled());
  testerEnabled->OnValueChanged.Add(this, &PaymentsTestUI::ToggleTester);
  for (const auto& each : kFailureSwitches) {
    const auto setting = each.setting;
    auto set = [this, setting](bool isOn) {
      // The other flags are plain writes. This one goes through a method, because switching it off
      // can complete a purchase.
      if (setting == &Settings::PurchaseDeferred) TogglePendingPurchases(isOn);
      else (*settings).*setting = isOn;
    };
    AddToggle(each.label, (*settings).*setting, {this, set}, each.hint);
  }
  clearButton->AddListener({this, &PaymentsTestUI::Clear});
  hardResetButton->AddListener({this, &PaymentsTestUI::HardReset});
  applyButton->AddListener({this, &PaymentsTestUI::Apply});
  // Closing here or by the back key calls neither Save nor the restart, and doesn't undo flags
  // already written.
  closeButton->AddListener({this, [this] { Destroy(Owner()); }});
  backButton->AddScreen(this);
}

BackKey PaymentsTestUI::OnBackKey() {
  Destroy(Owner());
  return BackKey::Done;
}

void PaymentsTestUI::AddToggle(const std::string& description, bool isOn, Callback<bool> set, const std::string& hint) {
  SceneObject& row =
      *engineFactory->InstantiateFromPrefab(TogglePrefab, ToggleContainer->GetComponent<RectTransform>());
  row.SetActive(true);
  toggles.push_back(row.GetComponent<PaymentTestToggle>());
  toggles.back()->Populate(description, isOn, std::move(set), hint);
}

void PaymentsTestUI::ToggleTester(bool isOn) {
  settings->SetIsTestEnabled(isOn);
  disabledOverlay->SetActive(!isOn);
}

// Switching this off approves the pending purchase at once, without a restart.
void PaymentsTestUI::TogglePendingPurchases(bool pending) {
  settings->PurchaseDeferred = pending;
  // Switched on, or with nothing pending, only the flag changes. Otherwise the cleared flag is
  // saved before the payment system is triggered, and the panel closes.
  if (pending || !paymentSystem->IsPurchasePending()) return;
  settings->Save();
  paymentSystem->TriggerAsyncPurchasesUpdated();
  Destroy(Owner());
}

void PaymentsTestUI::Clear() {
  // A switch that is already off still runs its setter, so this also goes through
  // TogglePendingPurchases and can approve a waiting purchase.
  for (const Ref<PaymentTestToggle>& toggle : toggles) toggle->Clear();
}

void PaymentsTestUI::HardReset() {
  // FinishHardReset runs when the payment system responds. The second handler is empty, so that
  // outcome has no effect here.
  paymentSystem->HardReset(DelegateResponseHandler<>::Create({this, &PaymentsTestUI::FinishHardReset}, {}));
}

void PaymentsTestUI::FinishHardReset() {
  payments::EnginePaymentsPlatform::HardReset(*prefs);
  payments::IAPLog::Debug("Finished hard reset");
  // The flags are cleared first, because Apply saves what the settings hold at that moment.
  Clear();
  Apply();
}

void PaymentsTestUI::Apply() {
  settings->Save();
  Destroy(Owner());
  // The callback may be empty. The settings are then saved without a restart.
  if (restartApp) restartApp();
}

}  // namespace lumaro
