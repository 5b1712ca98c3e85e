#include "game/frontend/shop/ShopFeature.h"

#include "game/frontend/shop/AudioFocusAreaController.h"
#include "game/frontend/shop/LeaderboardEventBundleClientSystem.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/frontend/shop/ShopScreenController.h"
#include "game/frontend/shop/ShopScreenDynamicContentElement.h"
#include "game/frontend/shop/ShopScreenDynamicSectionElement.h"
#include "game/frontend/shop/ShopScreenRoosters.h"
#include "game/frontend/shop/ShopStateElement.h"
#include "game/frontend/shop/ShopSubSystemsFrontEnd.h"
#include "game/frontend/shop/buying/BuyGemsButton.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/shop/buying/BuyingStatusChecker.h"
#include "game/frontend/shop/buying/FreeGemsWithAd.h"
#include "game/frontend/shop/buying/ShopClientCache.h"
#include "game/frontend/shop/buying/ShopItemPurchaseHandlerV2.h"
#include "game/frontend/shop/buying/ShopItemPurchaseMessagePopupsV2.h"
#include "game/frontend/shop/buying/ShopSystemUpdater.h"
#include "game/frontend/shop/buying/StoreCheckout.h"
#include "game/frontend/shop/dialogs/BuyGemsFrontendDialog.h"
#include "game/frontend/shop/dialogs/ShopBundleFullscreenDialog.h"
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/frontend/shop/items/DailyRewardWithAdShopItemElement.h"
#include "game/frontend/shop/items/ShopItemBuyButton.h"
#include "game/frontend/shop/items/ShopItemCurrentVenueElement.h"
#include "game/frontend/shop/items/ShopItemElement_Legacy.h"
#include "game/frontend/shop/items/ShopItemElement_LiveOps.h"
#include "game/frontend/shop/items/ShopItemElement_LiveOpsCards.h"
#include "game/frontend/shop/items/ShopItemGlint2D.h"
#include "game/frontend/shop/items/SongOfferElements.h"
#include "game/frontend/shop/songs/ShopSongListElement.h"
#include "game/frontend/shop/songs/ShopSongListRowElement.h"
#include "game/frontend/shop/songs/ShopSongListSongElement.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void ShopFeature::BindSession(DiContainer& session) {
  session.Bind<Signal<BuyShopItemStartEvent>>();
  session.Bind<Signal<ShopItemDetailsDialogEvent>>();
  session.Bind<BuyingStatusChecker>();
  session.Bind<BuyingHelper>();
  session.Bind<StoreCheckout>();
  session.Bind<FreeGemsWithAd>();
  session.Bind<ShopClientCache>();
  session.Bind<ShopSystemUpdater>();
  session.Bind<ShopItemPurchaseMessagePopupsV2>();
}

void ShopFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<Signal<ShopContentsRequiresRefreshEvent>>();
  frontend.Bind<Signal<ShopItemPurchasedEvent>>();
  frontend.Bind<Signal<ShopSongListChangedEvent>>();
  frontend.Bind<ShopItemPurchaseHandlerV2>();
  frontend.Bind<ShopScreenController>();
  frontend.Bind<ShopScreenRoosters>();
  frontend.Bind<ShopSubSystemsFrontEnd>();
  frontend.Bind<LeaderboardEventBundleClientSystem>();
}

void ShopFeature::RegisterTypes() {
  RegisterComponents<ShopScreen, ShopScreenDynamicContentElement, ShopScreenDynamicSectionElement,
                     AudioFocusAreaController>();
  RegisterComponents<ShopItemBuyButton, ShopItemGlint2D, ShopItemElement_Legacy, DailyRewardWithAdShopItemElement,
                     ShopItemElement_FeaturedSong, ShopItemElement_ThemedBox, ShopItemElement_LiveOps>();
  RegisterComponents<ShopItemElement_LiveOpsCards, ShopItemElement_LiveOpsCardsRewardElement>();
  RegisterComponents<ShopStateElement, ShopItemCurrentVenueElement>();
  RegisterComponents<ShopSongListElement, ShopSongListRowElement, ShopSongListSongElement>();
  RegisterComponents<BuyGemsButton, BuyGemsDialog, BuyGemsFrontendDialog, ShopItemDetailsDialog,
                     ShopBundleFullscreenDialog>();
}

void ShopFeature::DefineSongScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<BuyGemsDialog>(ScreenLayer::Dialog, 18, assets.BuyGemsPopup());
}

void ShopFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.Define<ShopScreen>({.Layer = ScreenLayer::Top, .LayerIndex = 3});
  screens.DefineOnDemand<BuyGemsFrontendDialog>(
      ScreenLayer::Dialog, 35, assets.BuyGemsPopupFrontend(), ScreenPersistenceType::DestroyWhenContextDisabled);
}

}  // namespace lumaro
