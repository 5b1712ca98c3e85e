#include "logic/shop/UserShopItems.h"

#include "logic/utilities/UserDebugData.h"
#include "model/config/game.h"
#include "model/songconfig.h"
#include "model/vantor.model/shop.h"

namespace lumaro::logic {

UserShopItems::Item* UserShopItems::GetItem(const config::ShopItemTemplate* row) const {
  if (row)
    for (Item& item : data->shopItems)
      if (item.Template_id == row->id) return &item;
  return nullptr;
}

bool UserShopItems::CanPurchaseItem(const config::ShopItemTemplate* row) const {
  const Item* item = GetItem(row);
  return item && LegacyShopItem::IsWithinMaxPurchases(*item);
}

bool UserShopItems::Cmd_PurchasedItem(const config::ShopItemTemplate& row, DateTime when, bool isIapExpiredOrRemoved) {
  if (!isIapExpiredOrRemoved && !CanPurchaseItem(&row)) return false;
  if (Item* item = GetItem(&row)) {
    ++item->TimesPurchased;
    item->set_LastPurchaseTime(when + debugData->GetDebugCheatSkipTimespan());
  }
  return true;
}

void UserShopItems::AddPreviouslyFeaturedSong(std::uint32_t beatmap) {
  auto& songs = data->previouslyFeaturedSongs_id;
  songs.push_back(beatmap);
  std::size_t most = std::size_t(
      std::max(0, gameConfig->ShopSettings ? gameConfig->ShopSettings->PreviouslyFeaturedSongsListSize : 0));
  if (songs.size() > most) songs.erase(songs.begin(), songs.end() - std::ptrdiff_t(most));
}

}  // namespace lumaro::logic
