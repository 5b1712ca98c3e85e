#include "game/frontend/events/totaliser/ShopItemElement_TotaliserEventBooster.h"

#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/controls/EventHeaderElement.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/offers/EventShops.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"

namespace lumaro {

void ShopItemElement_TotaliserEventBooster::Refresh() {
  auto& item = Item<logic::EventShopItem>();
  const auto* event = liveOpsEvents->FindTyped<logic::LiveOpsTotaliserEvent>(item.Event.get());
  if (!event) return SetBuyButtonsInteractable(false);
  const config::CurrencyDefinition* boosters = event->Settings().boostersCurrency();
  int boosts = 0;
  for (const config::BaseRewardTemplate& reward : event->Template().boosterShopRewards)
    if (const auto* money = As<const config::CurrencyRewardTemplate>(&reward); money && money->Currency() == boosters)
      boosts += money->Amount;

  if (header) header->Setup(event->BaseTemplate());
  SetTitle(
      SwayLang::GetTranslator("totaliserevent-boostbundledialog-songboostcount").Bind("BoostCount", boosts).ToString());
  pointMultiplierText->SetLoc(
      SwayLang::GetTranslator("totaliserevent-boostbundledialog-boostmultipliercount")
          .Bind("Multiplier", Lang::Number(event->Settings().boosterPointsMultiplier).ToString()));
  SetCurrencyRewards(event->Template().boosterShopRewards, boosters);
  SetHardGateDuration(event->Template().boosterShopRewards);
  SetExpiryTime(item.ExpiryTime());
  SetPurchasesLimits(event->Template().boosterShopMaxPurchases, event->Data().numBoosterShopPurchases);
  SetCost(item.PurchaseDataWrapper());
}

}  // namespace lumaro
