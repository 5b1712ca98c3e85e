#include "game/frontend/boxslots/dialogs/HardGatesClient.h"

#include "logic/campaign/gates/HardGates.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/ShopSystem.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/vantor.commands/shop.h"

namespace lumaro {

HardGatesClient::Items HardGatesClient::FindEligibleHardGatePassShopItems() const {
  Items items;
  if (!hardGates->HardGatePassShopBundleEnabled()) return items;
  for (const config::ShopItemTemplate* pass : gameConfig->CampaignGachaBoxesSettings->hardGatePassShopItemList())
    if (logic::LegacyShopItem* item = shop->GetShopItemForTemplate(pass)) items.push_back(item);
  return items;
}

HardGatesClient::Items HardGatesClient::FindEligibleHardGatePassShopItemsOrRefreshShop() {
  Items items = FindEligibleHardGatePassShopItems();
  if (!items.empty() || !hardGates->HardGatePassShopBundleEnabled() || hardGates->HasActiveHardGatePassNow())
    return items;
  client->Execute(New<vantor::commands::ShopSystemRefresh_VexorAudit>(gameConfig->Root()));
  return FindEligibleHardGatePassShopItems();
}

}  // namespace lumaro
