#include "game/frontend/shop/ShopScreen.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/ScrollView.h"
#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/home/FreeMoment.h"
#include "game/frontend/navigation/FrontendBackgroundScreen.h"
#include "game/frontend/shop/AudioFocusAreaController.h"
#include "game/frontend/shop/ShopScreenDynamicContentElement.h"
#include "game/frontend/shop/ShopStateElement.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/tutorials/gates/FtueTabsBlurBackground.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/UIScreen.h"
#include "logic/shop/ShopItem.h"

namespace lumaro {

void ShopScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  if (dynamicContentElement && shopScreenAudioController)
    dynamicContentElement->OnShelvesChanged.Add(
        {this, [this] { shopScreenAudioController->Setup(dynamicContentElement->GetAudioFocusElements()); }});
  AutoSignalDetach::Add(*itemDetailsDialogSignal, {this, &ShopScreen::OnItemsDetailDialog}, *this);
  AutoSignalDetach::Add(*buyShopItemStartSignal, {this, [this](BuyShopItemStartEvent) { playsSongs = false; }}, *this);
}

// Dialogs play their own music, and so do the rewards of a purchase. After a purchase, no item changes the music.
void ShopScreen::OnUpdate() {
  if (!shopScreenAudioController || State() != ScreenState::Active) return;
  shopScreenAudioController->SetFocusing(playsSongs && freeMoment->IsPageQuiet() && !loadingScreen->Showing());
}

void ShopScreen::Setup(const Ref<logic::LegacyShopItem>& itemToFocusOn, const Ref<CurrencyHUD>& bar) {
  shopItemToFocusOn = itemToFocusOn;
  currencyBar = bar;
  for (const Ref<CurrencyTotalizerElement>& counter : currencyTotalizers) {
    counter->InitialiseCurrencyValue();
    if (currencyBar) currencyBar->RegisterTotalizer(counter.get());
  }
}

Task<> ShopScreen::TransitionIn() {
  setBackgroundDispatcher->Dispatch({.Mode = MainMenuBackgroundMode::Default});
  states->Init();  // the store may have become available since the last visit
  if (ftueTabBlur) ftueTabBlur->OnMainScreenEnter();
  const TaskHandle filling = RunToTheEnd(dynamicContentElement ? dynamicContentElement->UpdateItems() : Task<>());
  co_await UIAnimationScreen::TransitionIn();
  co_await filling;
  playsSongs = true;
  if (shopScreenAudioController) shopScreenAudioController->SetFocusing(true);
  if (shopItemToFocusOn) co_await ScrollToItem(shopItemToFocusOn);
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnShopMenuActive));
}

Task<> ShopScreen::TransitionOut() {
  if (shopScreenAudioController) shopScreenAudioController->SetFocusing(false);
  for (const Ref<CurrencyTotalizerElement>& counter : currencyTotalizers)
    if (currencyBar) currencyBar->UnregisterTotalizer(counter.get());
  co_await UIAnimationScreen::TransitionOut();
  scrollRect->StopMovement();
  scrollRect->SetNormalizedPosition({0, 1});
  if (dynamicContentElement) dynamicContentElement->ClearImmediate();
  if (ftueTabBlur) ftueTabBlur->DisableBackgroundBlur();
}

bool ShopScreen::IsFinishedInitialising() const {
  return !dynamicContentElement || dynamicContentElement->IsFinishedInitialising();
}

Task<> ShopScreen::ScrollToItem(Ref<logic::LegacyShopItem> item) {
  if (!dynamicContentElement) co_return;
  const float window = scrollRect->viewport->Rect().height, beyond = scrollRect->content->Rect().height - window;
  const float shareFromTop =
      beyond > 0 ? std::clamp((dynamicContentElement->GetItemScrollPosition(*item) - window / 2) / beyond, 0.f, 1.f)
                 : 0;
  ScrollTo(*scrollRect, {0, 1 - shareFromTop}, scrollToFocusedItemDuration).Ease(scrollEase);
  co_await Wait(scrollToFocusedItemDuration);
}

// The player can change the wishlist in the dialog.
void ShopScreen::OnItemsDetailDialog(ShopItemDetailsDialogEvent event) {
  if (State() != ScreenState::Active || event.FromBuying || event.Opened) return;
  playsSongs = true;
  if (dynamicContentElement) dynamicContentElement->UpdateItemStatesIfNecessary();
}

}  // namespace lumaro
