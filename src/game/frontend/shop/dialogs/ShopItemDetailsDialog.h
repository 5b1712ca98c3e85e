#pragma once
#include "game/frontend/shop/dialogs/ShopItemDialog.h"
#include "logic/RuleRecords.h"
#include "model/config/shop.fwd.h"
#include "model/noxaudio.h"

namespace lumaro::logic {
class IShopItem;
}

namespace lumaro {

class ShopSongListElement;
struct FtueTriggerEvent;

struct ShopItemDetailsDialogEvent {
  bool Opened = false, FromBuying = false;
};

// Shows details of a shop item: the songs that it can give, and the price.
class ShopItemDetailsDialog : public ShopItemDialog {
 public:
  virtual void Populate(const Ref<logic::IShopItem>& item, Callback<> onClosed);
  std::string AnalayticsTrackingName() const override;

 protected:
  void OnTransitionInComplete() override;
  void OnTransitionOutComplete() override;
  Ptr<noxaudio::AudioTrigger> GetOpenPopupSound() const override;
  Ptr<noxaudio::AudioTrigger> GetClosePopupSound() const override;

 private:
  const config::ShopItemVisualTemplate* Visual() const;
  bool IsInUse() const override;
  void GotoWishlistClicked();
  void SpawnDynamicShopItemPrefabIfRequired();

  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<ShopItemDetailsDialogEvent>> dialogEvent;

  Ref<ShopSongListElement> shopSongList;
  std::string wishListBoxFtueTriggerable;
  Ref<RectTransform> shopItemPrefabSpawnTarget;  // the parent for the item's shop element
  Ref<BaseShopItemElement> spawnedItemElement;
  Callback<> onClosedAction;
  bool isWishlistOpen = false;  // the song collection is shown above this dialog

 public:
  using Authored =
      Fields<ShopItemDialog, &ShopItemDetailsDialog::shopSongList, &ShopItemDetailsDialog::wishListBoxFtueTriggerable,
             &ShopItemDetailsDialog::shopItemPrefabSpawnTarget>;
};

}  // namespace lumaro
