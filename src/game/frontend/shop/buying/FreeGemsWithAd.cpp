#include "game/frontend/shop/buying/FreeGemsWithAd.h"

#include "game/services/ads/VideoAdShowHelper.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/shop/ShopItem.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/ads.h"

namespace lumaro {

const config::VideoAdsShopSettings* FreeGemsWithAd::Settings() const {
  return userVideoAds->Settings(&config::VideoAdsProfileTemplate::shopSettings);
}

bool FreeGemsWithAd::FreeGemsWithAdEnabled() const { return ads && ads->IsReady(VideoAdInProgressType::DailyFreeGems); }

bool FreeGemsWithAd::CanBuyFreeGemsWithAd() const {
  return FreeGemsWithAdEnabled() && userVideoAds->IsAllowedToCollectFreeGemsThisSession();
}

DateTime FreeGemsWithAd::TimeOfCooldownComplete(const logic::LegacyShopItem& shopItem) const {
  return shopItem.ItemTO().LastPurchaseTime() + (Settings() ? Settings()->freeGemAdCooldown() : TimeSpan());
}

bool FreeGemsWithAd::HasCooledDown(const logic::LegacyShopItem& shopItem) const {
  return time->Timestamp() >= TimeOfCooldownComplete(shopItem);
}

bool FreeGemsWithAd::CanBuyShopItemWithAd(const logic::LegacyShopItem& shopItem) const {
  return CanBuyFreeGemsWithAd() && shopItem.ItemTO().TimesPurchased == 1 && HasCooledDown(shopItem);
}

bool FreeGemsWithAd::IsTheAdsItem(const logic::LegacyShopItem& shopItem) const {
  return Settings() && Settings()->freeGemShopItemVisual() &&
         Settings()->freeGemShopItemVisual() == shopItem.GetTemplate()->ItemVisual();
}

}  // namespace lumaro
