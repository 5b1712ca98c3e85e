#include "game/frontend/shop/buying/ShopSystemUpdater.h"

#include "logic/platform/VexorLegacyClient.h"
#include "logic/shop/ShopSubSystems.h"
#include "logic/shop/ShopSystem.h"
#include "logic/song/UserActiveRhythmGame.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/vantor.commands/shop.h"

namespace lumaro {

void ShopSystemUpdater::Update() {
  if (userActiveRhythmGame->HasActiveGame()) return;
  const std::optional<DateTime> nextChange = shopSystem->GetNextNewShopItemDisplayTime();
  if (nextChange && time->Timestamp() >= *nextChange) MarkDirtyToCheckRefresh();
  if (client->WaitingForRpcResult() || !std::exchange(isDirtyCheckRefresh, false)) return;
  client->Execute(New<vantor::commands::ShopSystemRefresh_VexorAudit>(gameConfig->Root()));
}

void ShopSystemUpdater::UpdateSubSystemsIfRequired() {
  if (shopSubSystems->NeedToUpdateSystems())
    client->Execute(New<vantor::commands::UpdateShopSystems_VexorAudit>(gameConfig->Root()));
}

}  // namespace lumaro
