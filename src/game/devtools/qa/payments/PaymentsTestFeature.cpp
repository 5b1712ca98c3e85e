/*
 * Adds two payment entries to the console's menu and registers the test panel's components. Open
 * creates the panel and hands it a restart callback and the payment system. The entry keeps a
 * reference to the panel, so that it shows one at a time and removes it when the entry itself is
 * destroyed.
 */
#include "game/devtools/qa/payments/PaymentsTestFeature.h"

#include "game/app/lifecycle/RestartEvent.h"
#include "game/devtools/console/MenuEntries.h"
#include "game/devtools/qa/payments/PaymentTestToggle.h"
#include "game/devtools/qa/payments/PaymentsTestUI.h"
#include "game/services/payments/session/RestoredIAPQueue.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

namespace {

class PaymentsTestEntry final : public MenuEntries {
  void OnInjected() override {
    AddMenu("QA/Payments", {this, &PaymentsTestEntry::Open});
    AddMenu("QA/Fake dropped purchase", {this, [this] { restored->Debug_FakePurchaseDropped(); }});
  }

  void Open() {
    HideConsole();
    // The reference is null again after the panel has closed itself, or if Show found no usable
    // prefab, so the next press tries again.
    if (!panel) panel = PaymentsTestUI::Show(*engineFactory, {this, &PaymentsTestEntry::Restart}, &*paymentSystem);
  }
  void Restart() { restart->Dispatch({}); }

  void OnDiDestroyed() override {
    // The panel holds a callback into this entry, so it must not outlive it.
    if (panel) Destroy(panel->Owner());
    MenuEntries::OnDiDestroyed();
  }

  Inject<EngineFactory> engineFactory;
  Inject<payments::PaymentSystem> paymentSystem;
  Inject<RestoredIAPQueue> restored;
  Inject<Signal<RestartEvent>> restart;
  Ref<PaymentsTestUI> panel;
};

}  // namespace

void PaymentsTestFeature::BindSession(DiContainer& session) { session.Bind<PaymentsTestEntry>(); }

void PaymentsTestFeature::RegisterTypes() { RegisterComponents<PaymentsTestUI, PaymentTestToggle>(); }

}  // namespace lumaro
