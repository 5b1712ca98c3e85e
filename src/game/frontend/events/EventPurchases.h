#pragma once
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "logic/RuleRecords.h"
#include "model/config/shop.h"

namespace lumaro {

namespace logic {
class VexorLegacyClient;
}
class BuyingHelper;
class ScreenManager;

// Sells event items for in-game currency, in the menus or after a song.
class EventPurchases final : public Object {
 public:
  // Returns true if the player could pay: then the command has been executed, and the counters are up to date.
  // Otherwise the player is offered more currency, and has to start the purchase again.
  Task<bool> Buy(Ptr<config::CurrencyDefinition> currency, int price, IAPTrafficSource source,
                 Ptr<logic::VexorCmdAudit> command);

 private:
  Inject<BuyingHelper> buyingHelper;
  Inject<ScreenManager> screenManager;
  Inject<logic::VexorLegacyClient> vexorClient;
};

}  // namespace lumaro
