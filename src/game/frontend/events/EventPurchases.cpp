#include "game/frontend/events/EventPurchases.h"

#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

Task<bool> EventPurchases::Buy(Ptr<config::CurrencyDefinition> currency, int price, IAPTrafficSource source,
                               Ptr<logic::VexorCmdAudit> command) {
  const auto answer =
      co_await buyingHelper->CanAffordOrShowDialog(logic::CurrencyAmounts::Create(*currency, price), source);
  const bool isAffordable = answer == BuyingHelper::PurchaseResult::Success;
  if (isAffordable) vexorClient->Execute(command);
  if (CurrencyHUD* bar = screenManager->Container().GetScreen<CurrencyHUD>())
    bar->UpdateCurrencyToCurrent(currency.get());
  co_return isAffordable;
}

}  // namespace lumaro
