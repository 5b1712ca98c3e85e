#pragma once
#include "logic/Names.h"
#include "model/config.fwd.h"
#include "model/config/shop.h"

namespace lumaro::logic {
class LegacyShopItem;
class UserVideoAds;
class VantorTime;
}

namespace lumaro {

// The advertisement for the second helping of the day's gems. Whoever can show one binds this; until then none is offered.
class IShopAds {
 public:
  virtual ~IShopAds() = default;
  virtual bool HasAdForDailyGems() const = 0;
  virtual void ReportOffer(const config::ShopItemTemplate& item) = 0;
  virtual Task<bool> ShowVideoAdForShopItem(Ptr<config::ShopItemTemplate> item) = 0;  // whether it was watched to its end
};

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

  Inject<IShopAds> ads{optional};
  Inject<logic::UserVideoAds> userVideoAds;
  Inject<logic::VantorTime> time;
};

}  // namespace lumaro
