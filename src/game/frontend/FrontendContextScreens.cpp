/*
 * Lists the screens of the menus with their layer, their index in it and, for the dialogs, their
 * creation on demand. OnInjected makes the definitions itself or through the helpers for rewards,
 * social features, seasons, the star road and events, and then hands over to the base class. A
 * higher LayerIndex lies further in front within the same layer, so a new screen's index must be
 * chosen against its neighbours.
 */
#include "game/frontend/FrontendContextScreens.h"

#include "game/frontend/ads/AdTotaliserDialog.h"
#include "game/frontend/availability/SongAvailabilityDialog.h"
#include "game/frontend/deluxe/DeluxeUnlockedStandaloneDialog.h"
#include "game/frontend/deluxe/DifficultyScoringExplainedDialog.h"
#include "game/frontend/deluxe/HowToGetDeluxeBeatmapsDialog.h"
#include "game/frontend/deluxe/PlaySongScreenSongTypeSelect.h"
#include "game/frontend/mainmenu/FrontendBackgroundScreen.h"
#include "game/frontend/mainmenu/MainMenu.h"
#include "game/frontend/options/LanguageSelectDialog.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/frontend/options/SettingsDialog.h"
#include "game/frontend/options/SupportDialog.h"
#include "game/frontend/playsong/PlaySongScreen.h"
#include "game/frontend/playsong/SoftgateInfoDialog.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "game/frontend/songcollection/filters/SongCollection_FilterPopup.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/popups/InfoPopupDialog.h"

namespace lumaro {

void FrontendContextScreens::OnInjected() {
  // This is the only Define in this method that uses the Bottom layer, so the background lies
  // apart from the screens of Top.
  Define<FrontendBackgroundScreen>({.Layer = ScreenLayer::Bottom, .LayerIndex = 0});
  Define<CurrencyHUDProfileElement>({.Layer = ScreenLayer::Top, .LayerIndex = 1});
  Define<CurrencyHUD>({.Layer = ScreenLayer::Top, .LayerIndex = 2});
  // The order of the calls and the LayerIndex are separate things. This screen is defined after
  // the two currency bars, yet its index 0 puts it behind their 1 and 2.
  Define<PlaySongScreen>({.Layer = ScreenLayer::Top, .LayerIndex = 0});  // after the bars that it asks for
  Define<ShopScreen>({.Layer = ScreenLayer::Top, .LayerIndex = 4});
  Define<SongCollectionScreen>({.Layer = ScreenLayer::Top, .LayerIndex = 5});
  // Index 10 keeps the menu in front of the shop at 4 and the song collection at 5.
  Define<MainMenu>({.Layer = ScreenLayer::Top, .LayerIndex = 10});
  DefineRewardScreens();
  Define<AdTotaliserDialog>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 1, .CreationType = ScreenCreationType::CreateOnDemand});
  DefineSocialScreens();
  DefineSeasonScreens();
  DefineStarRoadScreens();
  DefineEventScreens();
  Define<InfoPopupDialog>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 4, .CreationType = ScreenCreationType::CreateOnDemand});
  // The filter popup, the song type selection and SoftgateInfoDialog share index 5, so the index
  // alone does not order them among themselves.
  Define<SongCollection_FilterPopup>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 5, .CreationType = ScreenCreationType::CreateOnDemand});
  Define<PlaySongScreenSongTypeSelect>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 5, .CreationType = ScreenCreationType::CreateOnDemand});
  // The three dialogs about removed, disabled and enabled songs share index 6, one step in front
  // of the popups at 5.
  Define<SongRemovedDialog>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 6, .CreationType = ScreenCreationType::CreateOnDemand});
  Define<SongsDisabledDialog>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 6, .CreationType = ScreenCreationType::CreateOnDemand});
  Define<SongsEnabledDialog>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 6, .CreationType = ScreenCreationType::CreateOnDemand});
  Define<SoftgateInfoDialog>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 5, .CreationType = ScreenCreationType::CreateOnDemand});
  Define<HowToGetDeluxeBeatmapsDialog>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 28, .CreationType = ScreenCreationType::CreateOnDemand});
  // One step in front of HowToGetDeluxeBeatmapsDialog at 28, and level with
  // DifficultyScoringExplainedDialog.
  Define<DeluxeUnlockedStandaloneDialog>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 29, .CreationType = ScreenCreationType::CreateOnDemand});
  Define<DifficultyScoringExplainedDialog>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 29, .CreationType = ScreenCreationType::CreateOnDemand});
  // Options, settings and support have the indices 9, 10 and 11, so each can open over the one
  // before it. Their place in this list does not matter for that: they are defined after the
  // dialogs at 28 and 29 but lie behind them.
  Define<OptionsDialog>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 9, .CreationType = ScreenCreationType::CreateOnDemand});
  Define<SettingsDialog>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 10, .CreationType = ScreenCreationType::CreateOnDemand});
  Define<SupportDialog>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 11, .CreationType = ScreenCreationType::CreateOnDemand});
  // Index 31 is the highest in this method, so the choice of language lies in front of the other
  // dialogs listed here, the settings included.
  Define<LanguageSelectDialog>(
      {.Layer = ScreenLayer::Dialog, .LayerIndex = 31, .CreationType = ScreenCreationType::CreateOnDemand});
  // The base class gets its turn when all the definitions are made, so a new Define belongs above
  // this call.
  ContextScreens::OnInjected();
}

}  // namespace lumaro
