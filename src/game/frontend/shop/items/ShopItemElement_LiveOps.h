#pragma once
#include "game/frontend/shop/buying/ShopItemPurchaseMessagePopupsV2.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "logic/RuleRecords.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "model/assets.fwd.h"
#include "model/vantor.model/rewards.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
class LiveOpsBundlesSystem;
class UserPurchasingV2;
}  // namespace lumaro::logic

namespace lumaro {

class CostElement;
class DynamicContextImage;
class ShopItemElement_LiveOpsCards;

// A bundle that is for sale for a limited time and can be bought once. It can contain songs, cards or anything else.
// While a payment is pending, it shows the contents from the start of the payment.
class ShopItemElement_LiveOps final : public BaseShopItemElement {
 private:
  void Refresh() override;
  assets::EngineAsset* DetailsDialog() const override;
  bool CanOpenDetailsNow() const override;
  bool HasInformation() const override;
  void OnInformationButtonClicked() override;  // for a generic bundle, opens the drop rates
  bool IsGenericBundle() const;
  void SetupBundleBackgroundFill();
  void ShowSongs(const vantor::model::BaseRewardCollectionTO& rewards, bool isPurchaseInProgress);

  Inject<ShopItemPurchaseMessagePopupsV2> messagePopups;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::GachaBoxSystem> gachaBoxSystem;
  Inject<logic::LiveOpsBundlesSystem> liveOpsBundlesSystem;
  Inject<logic::UserPurchasingV2> purchases;

  Ref<DynamicContextImage> previewImage;
  Ref<CostElement> hardCurrencyReward;
  Ref<ShopItemElement_LiveOpsCards> liveOpsCardsElement;

 public:
  using Self = ShopItemElement_LiveOps;
  using Authored =
      Fields<BaseShopItemElement, &Self::previewImage, &Self::hardCurrencyReward, &Self::liveOpsCardsElement>;
};

}  // namespace lumaro
