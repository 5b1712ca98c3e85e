#pragma once
#include "core/storage/PrefsStorage.h"

namespace lumaro::payments {

// The failures of payments that a tester has selected on this device. They only have an effect in test mode, which is
// read when a session starts. The session then checks the settings at each step.
class PaymentsTestSettings final : public Object {
 public:
  explicit PaymentsTestSettings(Ref<IPrefsStorage> prefs);  // loads the saved settings

  bool IsTestEnabled() const;
  void SetIsTestEnabled(bool on);  // saved at once
  void Save();
  void Reset();  // switches off all failures of the store, for the next session

  int FramesDelay = 0;  // the delay before each step of the store
  bool FakeStore = false;
  bool ConnectFailure = false, ConnectException = false, SlowConnect = false, StartOffline = false,
       SameFrameConnectAndDispose = false;
  bool QueryAvailableSkusFailure = false, QueryExistingPurchasesFailure = false, StartRestorePurchaseFailure = false;
  bool PurchaseFailure = false, PurchaseOffline = false, CancelPurchase = false, PurchaseDeferred = false,
       SimulateAskToBuy = false;
  bool HackedReceipt = false, RetryReceipt = false, RefundPurchase = false, ConsumePurchaseFailure = false;
  bool SkipStartPurchase = false;  // the server then gets a receipt for an unknown purchase

 private:
  Ref<IPrefsStorage> prefs;
};

}  // namespace lumaro::payments
