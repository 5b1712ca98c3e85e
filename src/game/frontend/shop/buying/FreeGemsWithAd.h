#pragma once
#include "logic/RuleRecords.h"
#include "model/config.fwd.h"
#include "model/config/shop.h"

namespace lumaro::logic {
class LegacyShopItem;
class UserVideoAds;
class VantorTime;
}  // namespace lumaro::logic

namespace lumaro {

class VideoAdShowHelper;

// The day's free gems can be taken twice: once just so, and after a while once more for an advertisement.
class FreeGemsWithAd final : public Object {
 public:
  bool FreeGemsWithAdEnabled() const;
  bool CanBuyFreeGemsWithAd() const;  // and the first helping was taken in this session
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
