#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"

#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/navigation/SongCollectionEvents.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "game/frontend/shop/songs/ShopSongListElement.h"
#include "game/ui/layout/LayerLayout.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/shop/ShopItem.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/config/songs.h"
#include "model/vantor.model.h"
#include "model/vantor.model/boxes.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

void ShopItemDetailsDialog::Populate(const Ref<logic::IShopItem>& item, Callback<> onClosed) {
  onClosedAction = std::move(onClosed);
  dialogEvent->Dispatch({.Opened = true});
  ShowItem(item);
  SpawnDynamicShopItemPrefabIfRequired();
  if (shopSongList) shopSongList->GotoWishlistClicked = {this, &ShopItemDetailsDialog::GotoWishlistClicked};
}

void ShopItemDetailsDialog::SpawnDynamicShopItemPrefabIfRequired() {
  if (!shopItemPrefabSpawnTarget || !shopItem || !shopItem->ShopItemPrefab()) return;
  auto show = [this](BaseShopItemElement* element) {
    if (spawnedItemElement) Destroy(spawnedItemElement->Owner());
    spawnedItemElement = element;
    if (!element) return;
    element->Populate(shopItem);
    QVUIExtensions::StretchToParent(*element->GetComponent<RectTransform>());
  };
  engineFactory->InstantiateFromEngineAsset<BaseShopItemElement>(
      shopItem->ShopItemPrefab(), {this, show}, shopItemPrefabSpawnTarget);
  const auto* item = As<logic::LegacyShopItem>(shopItem);
  if (shopSongList && item) shopSongList->Setup(*item);
}

void ShopItemDetailsDialog::GotoWishlistClicked() {
  isWishlistOpen = true;
  eventBus->Fire(JumpToSongCollectionEvent{
      .FilterTypeToSet = config::SongCollectionFilterType::UnownedSongs,
      .OnCloseCustomCallback = {this,
                                [this] {
                                  isWishlistOpen = false;
                                  ShowItem(shopItem);
                                  SpawnDynamicShopItemPrefabIfRequired();
                                  shopSongList->ResumeMusic();
                                }},
      .UiContainer = Placement(),
      .OnlyShowWishlistRelated = true});
}

bool ShopItemDetailsDialog::IsInUse() const { return isWishlistOpen || ShopItemDialog::IsInUse(); }

void ShopItemDetailsDialog::OnTransitionInComplete() {
  ShopItemDialog::OnTransitionInComplete();
  const auto* item = As<logic::LegacyShopItem>(shopItem);
  const vantor::model::GachaBoxRewardTO* box = item ? item->GetFirstGachaBoxReward() : nullptr;
  if (wishListBoxFtueTriggerable.empty() || !box || !logic::BoxTests::TestIsWishlistBox(box->GachaBox.get())) return;
  FtueTriggerEvent entered(FtueTriggerEventType::OnTriggerableEntered);
  entered.TriggerId = wishListBoxFtueTriggerable;
  ftueTrigger->Dispatch(entered);
}

void ShopItemDetailsDialog::OnTransitionOutComplete() {
  dialogEvent->Dispatch({.Opened = false, .FromBuying = closedFromBuying});
  if (onClosedAction) onClosedAction();
  ShopItemDialog::OnTransitionOutComplete();
}

std::string ShopItemDetailsDialog::AnalayticsTrackingName() const {
  const auto* item = As<logic::LegacyShopItem>(shopItem);
  if (!item || !item->GetPurchasable()) return ShopItemDialog::AnalayticsTrackingName();
  return Concat(logic::Purchasables::IsIAP(item->GetPurchasable()) ? "IAP_" : "Shop_", item->GetPurchasable()->idLabel,
                "-preview");
}

const config::ShopItemVisualTemplate* ShopItemDetailsDialog::Visual() const {
  const auto* item = As<logic::LegacyShopItem>(shopItem);
  return item ? item->GetTemplate()->ItemVisual() : nullptr;
}

Ptr<noxaudio::AudioTrigger> ShopItemDetailsDialog::GetOpenPopupSound() const {
  return Visual() && Visual()->UIOpenPopupSound()
             ? Ptr(Visual()->UIOpenPopupSound())
             : ShopItemDialog::GetOpenPopupSound();
}

Ptr<noxaudio::AudioTrigger> ShopItemDetailsDialog::GetClosePopupSound() const {
  return Visual() && Visual()->UIClosePopupSound()
             ? Ptr(Visual()->UIClosePopupSound())
             : ShopItemDialog::GetClosePopupSound();
}

}  // namespace lumaro
