#pragma once
#include "core/objects/ErrorIncident.h"
#include "logic/purchases/commands/PurchaseCommands.h"

namespace lumaro {

// What happened to purchases while the player was not buying, until the home screen has told of it. The goods are in
// the profile already.
struct RestoredIAPQueue final : Object {
  std::vector<Ptr<vantor::model::IAPPurchaseData>> ProductsClaimed;  // of the configuration
  std::vector<logic::CompleteIAPPurchaseEvent> QueuedRestoredIAPs;   // of offers; some may have failed
  std::vector<Ref<IErrorIncident>> QueuedIAPErrors;
  bool PurchaseDropped = false;  // by the server, however many

  Signal<> Changed;  // something was added

  void Debug_FakePurchaseDropped() { PurchaseDropped = true; }
};

}  // namespace lumaro
