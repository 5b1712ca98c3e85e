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

// Sells something of an event for the game's money, in the menus or after a song.
class EventPurchases final : public Object {
 public:
  // True: the command has run and every counter shows what is left. Who lacks gems is offered some, and has to ask
  // again.
  Task<bool> Buy(Ptr<config::CurrencyDefinition> currency, int price, IAPTrafficSource source,
                 Ptr<logic::VexorCmdAudit> command);

 private:
  Inject<BuyingHelper> buyingHelper;
  Inject<ScreenManager> screenManager;
  Inject<logic::VexorLegacyClient> vexorClient;
};

}  // namespace lumaro
