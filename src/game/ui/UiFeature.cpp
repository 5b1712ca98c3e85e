#include "game/ui/UiFeature.h"

#include "game/app/contexts/DiEngineExtensions.h"
#include "game/config/values/GradingClientSystem.h"
#include "game/ui/badges/BadgeElement.h"
#include "game/ui/blur/FlowBgBlurrer.h"
#include "game/ui/blur/FlowBgController.h"
#include "game/ui/blur/UIBlurrer.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/currency/FlyingCurrencies.h"
#include "game/ui/currency/FlyingCurrenciesAnimator.h"
#include "game/ui/currency/ICurrencyBar.h"
#include "game/ui/currency/LightTrail.h"
#include "game/ui/currency/TotalStarsElement.h"
#include "game/ui/input/IBackButton.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/input/PhysicalDragThreshold.h"
#include "game/ui/layout/KeyboardLayout.h"
#include "game/ui/lists/FlowListConfig.h"
#include "game/ui/lists/FlowListScroll.h"
#include "game/ui/lists/HeightOfRows.h"
#include "game/ui/lists/ListBuilder.h"
#include "game/ui/loading/FastLoadingTransitions.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/loading/LoadingScreenExtras.h"
#include "game/ui/loading/LoadingScreenLiveOpsController.h"
#include "game/ui/popups/AndroidBackButton.h"
#include "game/ui/popups/InfoPopupDialog.h"
#include "game/ui/popups/PopupListener.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/popups/QuitQuestion.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/popups/ToasterManager.h"
#include "game/ui/popups/ToasterScreen.h"
#include "game/ui/popups/WarningPopup.h"
#include "game/ui/screens/ContextScreens.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/screens/PrefabsScene.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/UISafeRegionClampableElement.h"
#include "game/ui/screens/VantorBlurSetup.h"
#include "game/ui/web/VqxWebView.h"
#include "game/ui/web/VqxWebViewDialog.h"
#include "game/ui/widgets/BasicHoldButton.h"
#include "game/ui/widgets/CmsModifiableElement.h"
#include "game/ui/widgets/OverlayWidget.h"
#include "game/ui/widgets/TimeElementExtensions.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/interface.h"

namespace lumaro {

void UiFeature::BindBootstrap(DiContainer& bootstrap) {
  bootstrap.Bind<EngineFactory>();
  bootstrap.Bind<LoadingScreenLiveOpsController>();
  bootstrap.Bind<Signal<UIButtonClickedEvent>>();
}

void UiFeature::BindApp(DiContainer& app) {
  app.Bind<EngineFactory>();
  app.Bind<Signal<ShowPopupWithButtonsEvent>>();
  app.Bind<PopupListenerAppContext>();
  app.Bind<VantorBlurSetup>();
  AsNewChildGameObject(app.Bind<UIBlurrer>());
  app.Bind<Signal<TrackAppViewSessionEvent>>();
  app.Bind<ScreenManager>();
  app.Bind<InteractionLocker>();
  app.Bind<FastLoadingTransitions>();
  app.Bind<Signal<MainScreenEvent>>();
  app.Bind<QuitQuestion>();
  app.Bind<AndroidBackButton>().And<IBackButton>();
}

void UiFeature::BindSession(DiContainer& session) {
  session.Bind<EngineFactory>();
  session.Bind<GradingClientSystem>();
  session.Bind<PhysicalDragThreshold>();
  session.Bind<ToasterManager>();
  session.Bind<FlyingCurrencies>();
  session.Bind<PopupListenerSessionContext>();
  session.Bind<LoadingScreenControllerSessionContext>();
}

void UiFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<EngineFactory>();
  frontend.Bind<CurrencyBar>().And<ICurrencyBar>();
}

void UiFeature::BindSong(DiContainer& song) { song.Bind<EngineFactory>(); }

void UiFeature::RegisterTypes() {
  RegisterComponents<GameCanvas, PrefabsScene, LoadingScreen, LoadingScreenUIExtra>();
  RegisterComponents<LoadingScreenArtistElementUIExtra, LoadingScreenLoadingTipsTextUIExtra, LoadingScreenGDPRUIExtra,
                     LoadingScreenLiveOpsUIExtra, LoadingScreenGamePositioningComponent>();
  RegisterComponents<FlowBgController, FlowBgBlurrer, UISafeRegionClampableElement>();
  RegisterComponents<FlowListScroll, FlowListConfig, ListBuilder, HeightOfRows>();
  RegisterComponents<PopupScreen, ErrorPopupScreen, InfoPopupDialog, WarningPopup>();
  RegisterComponents<CurrencyHUD, CurrencyHUDProfileElement, CurrencyTotalizerElement, TotalStarsElement>();
  RegisterComponents<FlyingCurrenciesAnimator, FlyingCurrencyElement, LightTrail>();
  RegisterComponents<TimeElementCircleFill, ToasterScreen, ToasterElement>();
  RegisterComponents<BadgeElement, BadgeElementVisualState>();
  RegisterComponents<AdjustRectToKeyboardHeight, AdjustRectToKeyboardHeightAnim>();
  RegisterComponents<BasicHoldButton>();
  RegisterComponents<OverlayWidget, OverlayWidgetState, CmsModifiableGraphicElement, CmsModifiableGradientElement>();
  RegisterComponents<VqxWebView, VqxWebViewDialog>();
}

void UiFeature::DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<WarningPopup>(ScreenLayer::Dialog, 16, assets.WarningPopup());
  screens.Define<ToasterScreen>(
      {.Asset = assets.GenericToasterScreen(), .Layer = ScreenLayer::Dialog, .LayerIndex = 1000});
  screens.DefineOnDemand<VqxWebViewDialog>(
      ScreenLayer::Dialog, 30, assets.WebViewDialog(), ScreenPersistenceType::DestroyWhenContextDisabled);
}

void UiFeature::DefineFrontendScreens(ContextScreens& screens) {
  screens.Define<CurrencyHUDProfileElement>({.Layer = ScreenLayer::Top, .LayerIndex = 1});
  screens.Define<CurrencyHUD>({.Layer = ScreenLayer::Top, .LayerIndex = 2});
}

}  // namespace lumaro
