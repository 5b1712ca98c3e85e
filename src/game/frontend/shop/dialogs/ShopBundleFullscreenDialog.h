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

// Offers one item outside the shop: at home when it is new or soon gone, and in the list of songs for a song in it.
class ShopBundleFullscreenDialog final : public ShopItemDialog {
 public:
  // After a purchase nobody is called back: the goods take the player along.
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
