#pragma once
#include "core/prefs/PrefsStorage.h"

namespace lumaro::payments {

// What a tester has set to go wrong with payments on this device. The switches count only in test mode, which is asked
// for when a session starts; the running session then reads them at each step.
class PaymentsTestSettings final : public Object {
 public:
  explicit PaymentsTestSettings(Ref<IPrefsStorage> prefs);  // as they were saved

  bool IsTestEnabled() const;
  void SetIsTestEnabled(bool on);  // saved at once
  void Save();
  void Reset();  // for the next session: all switches of the store off

  int FramesDelay = 0;  // before each step in the store
  bool FakeStore = false;
  bool ConnectFailure = false, ConnectException = false, SlowConnect = false, StartOffline = false,
       SameFrameConnectAndDispose = false;
  bool QueryAvailableSkusFailure = false, QueryExistingPurchasesFailure = false, StartRestorePurchaseFailure = false;
  bool PurchaseFailure = false, PurchaseOffline = false, CancelPurchase = false, PurchaseDeferred = false,
       SimulateAskToBuy = false;
  bool HackedReceipt = false, RetryReceipt = false, RefundPurchase = false, ConsumePurchaseFailure = false;
  bool SkipStartPurchase = false;  // the server then gets a receipt for a purchase that it never heard of

 private:
  Ref<IPrefsStorage> prefs;
};

}  // namespace lumaro::payments
