#pragma once
#include "logic/RuleRecords.h"
#include "model/config/ads.fwd.h"
#include "model/config/shop.h"

namespace lumaro::logic {
class LegacyShopItem;
class UserVideoAds;
class VantorTime;
}  // namespace lumaro::logic

namespace lumaro {

class VideoAdShowHelper;

// The free gems of the day. The player can claim them once, and after some time again for watching an ad.
class FreeGemsWithAd final : public Object {
 public:
  bool FreeGemsWithAdEnabled() const;
  bool CanBuyFreeGemsWithAd() const;  // also requires that the first free gems were claimed in this session
  DateTime TimeOfCooldownComplete(const logic::LegacyShopItem& shopItem) const;
  bool HasCooledDown(const logic::LegacyShopItem& shopItem) const;
  bool CanBuyShopItemWithAd(const logic::LegacyShopItem& shopItem) const;
  bool IsTheAdsItem(const logic::LegacyShopItem& shopItem) const;

 private:
  const config::VideoAdsShopSettings* Settings() const;

  Inject<VideoAdShowHelper> ads{optional};
  Inject<logic::UserVideoAds> userVideoAds;
  Inject<logic::VantorTime> time;
};

}  // namespace lumaro
