#pragma once
#include "engine/EngineClasses.h"
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/ui/input/BackKey.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro::logic {
class LegacyShopItem;
}

namespace lumaro {

class FtueTabsBlurBackground;
class ShopStateElement;
class AudioFocusAreaController;
class CurrencyHUD;
class CurrencyTotalizerElement;
class ShopScreenDynamicContentElement;
struct BuyShopItemStartEvent;
struct FtueTriggerEvent;
struct SetMainMenuBackgroundEvent;

// The shop: the player's money at the top, and the shelves below each other. The song of whatever the player looks at
// is heard.
class ShopScreen final : public UIAnimationScreen {
 public:
  void Setup(const Ref<logic::LegacyShopItem>& itemToFocusOn, const Ref<CurrencyHUD>& bar);
  Task<> ScrollToItem(Ref<logic::LegacyShopItem> item);  // to the middle of the screen
  bool IsFinishedInitialising() const;
  Ref<RectTransform> CurrencyCollectTransform;  // money flies from here when a purchase names no place
  std::string AnalayticsTrackingName() const override { return "ShopScreen"; }
  BackKey OnBackKey() override { return BackKey::BackToMain; }
  void OnInjected() override;

 private:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;
  void OnItemsDetailDialog(ShopItemDetailsDialogEvent event);

  Inject<Signal<BuyShopItemStartEvent>> buyShopItemStartSignal;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<SetMainMenuBackgroundEvent>> setBackgroundDispatcher;
  Inject<Signal<ShopItemDetailsDialogEvent>> itemDetailsDialogSignal;

  Ref<ScrollView> scrollRect;
  Ref<ShopStateElement> states;
  Ref<FtueTabsBlurBackground> ftueTabBlur;
  Ref<ShopScreenDynamicContentElement> dynamicContentElement;
  Ref<AudioFocusAreaController> shopScreenAudioController;
  std::vector<Ref<CurrencyTotalizerElement>> currencyTotalizers;
  float scrollToFocusedItemDuration = 1;  // seconds

  Ref<logic::LegacyShopItem> shopItemToFocusOn;
  Ref<CurrencyHUD> currencyBar;

 public:
  using Authored =
      Fields<UIAnimationScreen, &ShopScreen::scrollRect, &ShopScreen::states, &ShopScreen::ftueTabBlur,
             &ShopScreen::CurrencyCollectTransform, &ShopScreen::dynamicContentElement,
             &ShopScreen::shopScreenAudioController, &ShopScreen::currencyTotalizers,
             &ShopScreen::scrollToFocusedItemDuration>;
};

}  // namespace lumaro
