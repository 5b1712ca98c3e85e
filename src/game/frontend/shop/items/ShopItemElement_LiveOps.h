#pragma once
#include "game/frontend/shop/buying/ShopItemPurchaseMessagePopupsV2.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "logic/RuleRecords.h"
#include "logic/boxes/GachaBoxSystem.h"
#include "model/assets.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
class LiveOpsBundlesSystem;
class UserPurchasingV2;
}  // namespace lumaro::logic

namespace lumaro {

class CostElement;
class DynamicContextImage;

// A bundle that is sold for a limited time, once: songs, cards, or whatever designers have put together.
// While the store has not finished, it shows what was settled when the player went to pay.
class ShopItemElement_LiveOps final : public BaseShopItemElement {
 private:
  void Refresh() override;
  assets::EngineAsset* DetailsDialog() const override;
  bool CanOpenDetailsNow() const override;
  bool HasInformation() const override;
  void OnInformationButtonClicked() override;  // a generic bundle shows its drop rates
  bool IsGenericBundle() const;
  void SetupBundleBackgroundFill();
  void ShowSongs(const logic::model::BaseRewardCollectionTO& rewards, bool isPurchaseInProgress);

  Inject<ShopItemPurchaseMessagePopupsV2> messagePopups;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::GachaBoxSystem> gachaBoxSystem;
  Inject<logic::LiveOpsBundlesSystem> liveOpsBundlesSystem;
  Inject<logic::UserPurchasingV2> purchases;

  Ref<DynamicContextImage> previewImage;
  Ref<CostElement> hardCurrencyReward;

 public:
  using Self = ShopItemElement_LiveOps;
  using Authored = Fields<BaseShopItemElement, &Self::previewImage, &Self::hardCurrencyReward>;
};

}  // namespace lumaro
