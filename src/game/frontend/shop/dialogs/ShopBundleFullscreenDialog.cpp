#include "game/frontend/shop/dialogs/ShopBundleFullscreenDialog.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/shop/buying/ShopSystemUpdater.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "logic/features/ShopFlags.h"
#include "logic/shop/ShopItem.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro {

void ShopBundleFullscreenDialog::Populate(const Ref<logic::IShopItem>& item, Callback<> dialogClosedWithNoPurchase,
                                          Callback<> dialogStartedCloseWithNoPurchase) {
  onStartedCloseWithNoPurchase = std::move(dialogStartedCloseWithNoPurchase);
  onClosedWithNoPurchase = std::move(dialogClosedWithNoPurchase);
  if (logic::ShopFlags(*featureFlags).RefreshShopSystemsOnLiveOpsBundlePopup())
    shopUpdater->UpdateSubSystemsIfRequired();
  AutoSignalDetach::Add(*itemDetailsDialogSignal, {this, &ShopBundleFullscreenDialog::OnItemsDetailDialog}, *this);
  ShowItem(item);
  if (itemElement) itemElement->OnBuying = {this, [this](const Ref<ShopItemPurchase>&) { StopAudio(); }};
}

void ShopBundleFullscreenDialog::StopAudio() {
  if (itemElement) itemElement->HandleAudioFocusEnd();
}

void ShopBundleFullscreenDialog::Close(Callback<> onComplete) {
  if (CanClose() && !closedFromBuying && onStartedCloseWithNoPurchase) onStartedCloseWithNoPurchase();
  ShopItemDialog::Close(std::move(onComplete));
}

void ShopBundleFullscreenDialog::OnItemsDetailDialog(ShopItemDetailsDialogEvent event) {
  if (event.FromBuying) CloseAfterPurchase(/*purchaseSuccess=*/true);
  else if (event.Opened) StopAudio();
  else if (itemElement) itemElement->HandleAudioFocusStart();
}

void ShopBundleFullscreenDialog::OnTransitionInComplete() {
  ShopItemDialog::OnTransitionInComplete();
  if (itemElement) itemElement->HandleAudioFocusStart();
}

void ShopBundleFullscreenDialog::OnTransitionOutComplete() {
  if (!closedFromBuying) {
    playSongScreenController->PlayCurrentSong();
    if (onClosedWithNoPurchase) onClosedWithNoPurchase();
  }
  ShopItemDialog::OnTransitionOutComplete();
}

std::string ShopBundleFullscreenDialog::AnalayticsTrackingName() const {
  if (!shopItem) return ShopItemDialog::AnalayticsTrackingName();
  const TimeSpan soon = gameConfig->ShopSettings->TimeBeforeItemEndToShowOnHomescreen();
  const bool endsSoon =
      shopItem->ExpiryTime() && soon > TimeSpan() && vantorTime->Timestamp() > *shopItem->ExpiryTime() - soon;
  return Concat("Shop_", shopItem->UniqueShopId(), "-preview", endsSoon ? "-endingsoon" : "");
}

}  // namespace lumaro
