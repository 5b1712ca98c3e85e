#pragma once
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/frontend/shop/dialogs/ShopItemDialog.h"

namespace lumaro::logic {
class FeatureFlags;
class IShopItem;
}  // namespace lumaro::logic

namespace lumaro {

class PlaySongScreenController;
class ShopSystemUpdater;

// Offers one item outside the shop: on the home screen if the item is new or ends soon, and in the song collection for
// a song that the item contains.
class ShopBundleFullscreenDialog final : public ShopItemDialog {
 public:
  // The callbacks are not called after a purchase, because the player then sees the rewards.
  void Populate(const Ref<logic::IShopItem>& item, Callback<> dialogClosedWithNoPurchase,
                Callback<> dialogStartedCloseWithNoPurchase = {});
  void Close(Callback<> onComplete = {}) override;
  std::string AnalayticsTrackingName() const override;

 private:
  void OnTransitionInComplete() override;
  void OnTransitionOutComplete() override;
  void OnItemsDetailDialog(ShopItemDetailsDialogEvent event);
  void StopAudio();

  Inject<PlaySongScreenController> playSongScreenController;
  Inject<ShopSystemUpdater> shopUpdater;
  Inject<Signal<ShopItemDetailsDialogEvent>> itemDetailsDialogSignal;
  Inject<logic::FeatureFlags> featureFlags;
  Callback<> onClosedWithNoPurchase, onStartedCloseWithNoPurchase;

 public:
  using Authored = Fields<ShopItemDialog>;
};

}  // namespace lumaro
