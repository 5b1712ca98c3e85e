#include "game/ui/UiComponents.h"

#include "game/ui/badges/BadgeElement.h"
#include "game/ui/blur/FlowBgBlurrer.h"
#include "game/ui/canvas/GameCanvas.h"
#include "game/ui/canvas/UISafeRegionClampableElement.h"
#include "game/ui/controls/BasicHoldButton.h"
#include "game/ui/controls/CmsModifiableElement.h"
#include "game/ui/controls/ImageFillBar.h"
#include "game/ui/controls/InternetConnectionStateToggle.h"
#include "game/ui/controls/LockedElement.h"
#include "game/ui/controls/MainMenuOptionElement.h"
#include "game/ui/controls/MultiToggleGroup.h"
#include "game/ui/controls/OverlayWidget.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/currency/FlyingCurrenciesAnimator.h"
#include "game/ui/currency/TotalStarsElement.h"
#include "game/ui/fields/FieldComponents.h"
#include "game/ui/layout/ChildRearranger.h"
#include "game/ui/layout/Followers.h"
#include "game/ui/layout/OrientationLayout.h"
#include "game/ui/layout/Visibility.h"
#include "game/ui/lists/FlowGridScroll.h"
#include "game/ui/lists/FlowListConfig.h"
#include "game/ui/lists/FlowListScroll.h"
#include "game/ui/lists/ListBuilder.h"
#include "game/ui/loading/LoadingScreenExtras.h"
#include "game/ui/paging/HorizontalScrollSnap.h"
#include "game/ui/paging/ScrollRectExtended.h"
#include "game/ui/paging/ScrollRectSnap.h"
#include "game/ui/popups/InfoPopupDialog.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/popups/WarningPopup.h"
#include "game/ui/screens/PrefabsScene.h"
#include "game/ui/time/TimeElementExtensions.h"
#include "game/ui/time/UITimers.h"
#include "game/ui/toasts/ToasterScreen.h"

namespace lumaro {

void RegisterUiComponents() {
  RegisterComponents<GameCanvas, PrefabsScene, LoadingScreen, LoadingScreenUIExtra>();
  RegisterComponents<LoadingScreenArtistElementUIExtra, LoadingScreenLoadingTipsTextUIExtra, LoadingScreenGDPRUIExtra,
                     LoadingScreenLiveOpsUIExtra>();
  RegisterComponents<FlowBgBlurrer, UISafeRegionClampableElement>();
  RegisterComponents<FlowListScroll, FlowGridScroll, FlowListConfig, ListBuilder>();
  RegisterComponents<PopupScreen, ErrorPopupScreen, InfoPopupDialog, WarningPopup>();
  RegisterComponents<CurrencyHUD, CurrencyHUDProfileElement, CurrencyTotalizerElement, TotalStarsElement>();
  RegisterComponents<FlyingCurrenciesAnimator, FlyingCurrencyElement, CurrencyFlyer>();
  RegisterComponents<TimeElementCircleFill, TimeElementIndividualLabels, FlowMotionUITimerSetter, ToasterScreen,
                     ToasterElement>();
  RegisterComponents<BadgeElement, BadgeElementVisualState, HorizontalScrollSnap, ScrollRectExtended, ScrollRectSnap>();
  RegisterComponents<ChildRearranger, FixedLayout, MatchRectTransformElement, AspectRatioFitterLayoutElement,
                     LayoutGridCellStretch>();
  RegisterComponents<OrientationLayout, ParentHider, VisibilityEnabler>();
  RegisterComponents<BasicHoldButton, LockedElement, MainMenuOptionElement, MultiToggleGroup, DefaultTab,
                     InternetConnectionStateToggle>();
  RegisterComponents<ImageFillBar, OverlayWidget, OverlayWidgetState, CmsModifiableGraphicElement,
                     CmsModifiableGradientElement>();
  RegisterFieldComponents();
}

}  // namespace lumaro
