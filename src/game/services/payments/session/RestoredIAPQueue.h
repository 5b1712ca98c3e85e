#pragma once
#include "core/objects/ErrorIncident.h"
#include "logic/shop/purchases/commands/PurchaseCommands.h"

namespace lumaro {

// The purchases that were completed while the player was not buying. The home screen shows them later. The goods are in
// the profile already.
struct RestoredIAPQueue final : Object {
  std::vector<Ptr<vantor::model::IAPPurchaseData>> ProductsClaimed;  // products of the configuration
  std::vector<logic::CompleteIAPPurchaseEvent> QueuedRestoredIAPs;   // offers; some may have failed
  std::vector<Ref<IErrorIncident>> QueuedIAPErrors;
  bool PurchaseDropped = false;  // the server has refused at least one purchase
  bool IsAwaited = false;        // the player has asked for missing purchases, and waits for the answer

  Signal<> Changed;  // dispatched when something was added

  bool HasNews() const { return !ProductsClaimed.empty() || !QueuedRestoredIAPs.empty() || !QueuedIAPErrors.empty(); }
  void Debug_FakePurchaseDropped() { PurchaseDropped = true; }
};

}  // namespace lumaro
