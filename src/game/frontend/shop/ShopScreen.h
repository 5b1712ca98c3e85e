#pragma once
#include "engine/EngineClasses.h"
#include "engine/tween/Ease.h"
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
class FreeMoment;
class LoadingScreenController;
class ShopScreenDynamicContentElement;
struct BuyShopItemStartEvent;
struct FtueTriggerEvent;
struct SetMainMenuBackgroundEvent;

// The shop tab: the player's currencies at the top, and below them the shelves with items. The item in the middle of
// the screen plays its song.
class ShopScreen final : public UIAnimationScreen {
 public:
  void Setup(const Ref<logic::LegacyShopItem>& itemToFocusOn, const Ref<CurrencyHUD>& bar);
  Task<> ScrollToItem(Ref<logic::LegacyShopItem> item);  // scrolls until the item is in the middle of the screen
  bool IsFinishedInitialising() const;
  Ref<RectTransform> CurrencyCollectTransform;  // the start position for currencies if a purchase has none
  std::string AnalayticsTrackingName() const override { return "ShopScreen"; }
  BackKey OnBackKey() override { return BackKey::BackToMain; }
  void OnInjected() override;
  void OnUpdate() override;

 private:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;
  void OnItemsDetailDialog(ShopItemDetailsDialogEvent event);

  Inject<FreeMoment> freeMoment;
  Inject<LoadingScreenController> loadingScreen;
  Inject<Signal<BuyShopItemStartEvent>> buyShopItemStartSignal;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<SetMainMenuBackgroundEvent>> setBackgroundDispatcher;
  Inject<Signal<ShopItemDetailsDialogEvent>> itemDetailsDialogSignal;

  Ref<ScrollView> scrollRect;
  Ref<ShopStateElement> states;
  // These can be null.
  Ref<FtueTabsBlurBackground> ftueTabBlur;
  Ref<ShopScreenDynamicContentElement> dynamicContentElement;
  Ref<AudioFocusAreaController> shopScreenAudioController;

  std::vector<Ref<CurrencyTotalizerElement>> currencyTotalizers;
  EaseKind scrollEase = EaseKind::OutQuad;
  float scrollToFocusedItemDuration = 1;  // seconds

  Ref<logic::LegacyShopItem> shopItemToFocusOn;
  Ref<CurrencyHUD> currencyBar;
  bool playsSongs = true;  // false from the start of a purchase until the next visit

 public:
  using Authored =
      Fields<UIAnimationScreen, &ShopScreen::scrollRect, &ShopScreen::states, &ShopScreen::ftueTabBlur,
             &ShopScreen::CurrencyCollectTransform, &ShopScreen::dynamicContentElement,
             &ShopScreen::shopScreenAudioController, &ShopScreen::currencyTotalizers, &ShopScreen::scrollEase,
             &ShopScreen::scrollToFocusedItemDuration>;
};

}  // namespace lumaro
