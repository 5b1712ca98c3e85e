#pragma once
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/frontend/shop/items/ShopItemElement_Legacy.h"
#include "logic/RuleRecords.h"
#include "model/vantor.model.h"

namespace lumaro::logic {
class ShopSystem;
}

namespace lumaro {

class FreeGemsWithAd;
class TimeElement;
class UIButton;
class VideoAdShowHelper;

// The free gems of the day: once for a tap, and after some time again for watching an ad. Additional states:
// CanWatchVideoAdToPurchase, WaitingForVideoCooldownToPurchase, ShowRooster (there is something to claim).
class DailyRewardWithAdShopItemElement final : public ShopItemElement_Legacy {
 public:
  void OnInjected() override;
  void OnUpdate() override;

 private:
  enum class AdState { None, CoolingDown, CanWatch };

  AdState CurrentAdState() const;
  bool IsSecondHelpingNext() const;
  void Refresh() override;
  void StartBuying() override;
  Task<PurchaseResultV2> Buy() override;
  bool WithinMaxPurchases() const override;
  vantor::model::RewardSource GetRewardSource() const override;
  void TellOfOffer();

  Inject<FreeGemsWithAd> freeGems;
  Inject<VideoAdShowHelper> ads{optional};
  Inject<logic::ShopSystem> shop;

  Ref<TimeElement> cooldownTimeElement;
  std::vector<Ref<UIButton>> buyForAdButtons;
  AdState shownAdState = AdState::None;
  bool wasOfferTold = false;
  double buttonsPausedUntil = 0;

 public:
  using Self = DailyRewardWithAdShopItemElement;
  using Authored = Fields<ShopItemElement_Legacy, &Self::cooldownTimeElement, &Self::buyForAdButtons>;
};

}  // namespace lumaro
