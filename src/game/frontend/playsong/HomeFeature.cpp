#include "game/frontend/playsong/HomeFeature.h"

#include "game/frontend/availability/SongAvailabilityDialog.h"
#include "game/frontend/availability/SongAvailabilityNews.h"
#include "game/frontend/availability/SongUnlockedDialog.h"
#include "game/frontend/carousel/SongCarouselBehaviours.h"
#include "game/frontend/carousel/SongCarouselMirrorBehaviour.h"
#include "game/frontend/deluxe/DeluxeModeFeatureUnlocksElement.h"
#include "game/frontend/deluxe/DeluxeUnlockedStandaloneDialog.h"
#include "game/frontend/deluxe/DifficultyScoringExplainedDialog.h"
#include "game/frontend/deluxe/HowToGetDeluxeBeatmapsDialog.h"
#include "game/frontend/deluxe/PaintedSongXpBonusElement.h"
#include "game/frontend/deluxe/PlaySongScreenSongTypeSelect.h"
#include "game/frontend/deluxe/SongTypeSelectElement.h"
#include "game/frontend/mainmenu/MainMenu.h"
#include "game/frontend/options/SettingsMenuButtonElement.h"
#include "game/frontend/playsong/FittedTitle.h"
#include "game/frontend/playsong/HardGateStatusElement.h"
#include "game/frontend/playsong/HomeRewards.h"
#include "game/frontend/playsong/OptionalUpgradePopup.h"
#include "game/frontend/playsong/PlaySongScreen.h"
#include "game/frontend/playsong/PlaySongScreenController.h"
#include "game/frontend/playsong/PlaySongScreenModel.h"
#include "game/frontend/playsong/PostTransitionPopups.h"
#include "game/frontend/playsong/SoftgateInfoDialog.h"
#include "game/frontend/playsong/SongBestScoreElement.h"
#include "game/frontend/playsong/SongEndIntro.h"
#include "game/frontend/shuffle/ResultsFlowPlayNextSongElement.h"
#include "game/frontend/shuffle/ShufflePlayController.h"
#include "game/frontend/shuffle/ShufflePlayElement.h"
#include "game/frontend/shuffle/ShufflePlayFrontendController.h"
#include "game/frontend/shuffle/ShufflePlayModel.h"
#include "game/frontend/shuffle/ShufflePlayPicker.h"
#include "game/frontend/shuffle/ShufflePlaySwipeRecognitionElement.h"
#include "game/frontend/songchoice/FreeSongChoicePromoScreen.h"
#include "game/frontend/songchoice/FtueSelectSongScreen.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void HomeFeature::BindSession(DiContainer& session) {
  session.Bind<Signal<MovedToNextShufflePlayBeatmapEvent>>();
  session.Bind<Signal<MovedToPreviousShuffleBeatmapSongEvent>>();
  session.Bind<Signal<RefreshShuffleBeatmapVisualsEvent>>();
  session.Bind<ShufflePlayModel>();
  session.Bind<ShufflePlayPicker>();
  session.Bind<ShufflePlayController>();
}

void HomeFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<PostTransitionPopups>();
  frontend.Bind<HomeRewards>();
  frontend.Bind<OptionalUpgradePopup>();
  frontend.Bind<SongAvailabilityNews>();
  frontend.Bind<FreeSongChoicePromos>();
  frontend.Bind<ShufflePlayFrontendController>();
  frontend.Bind<Signal<SongCarouselSetMusicEvent>>();
  frontend.Bind<Signal<SongCarouselInitialiseMusicEvent>>();
  frontend.Bind<SongCarouselModel>();
  frontend.Bind<Signal<PlaySongScreenAnimationStart>>();
  frontend.Bind<Signal<PlaySongScreenAnimationEnd>>();
  frontend.Bind<Signal<PlaySongScreenSetSongEvent>>();
  frontend.Bind<PlaySongScreenModel>();
  frontend.Bind<PlaySongScreenController>();
}

void HomeFeature::RegisterTypes() {
  RegisterComponents<SongEndIntro, FittedTitle, HardGateStatusElement, SoftgateInfoDialog, SettingsMenuButtonElement>();
  RegisterComponents<ShufflePlayElement, ShufflePlaySwipeRecognitionElement, ResultsFlowPlayNextSongElement>();
  RegisterComponents<SongRemovedDialog, SongsDisabledDialog, SongsEnabledDialog, SongsDisabled_SongListFiller,
                     SongUnlockedDialog>();
  RegisterComponents<FtueSelectSongScreen, FreeSongChoicePromoScreen, SongChoiceList, FtueSelectSongElement>();
  RegisterComponents<SongCarouselView, SongCarouselBehaviourAutoScroll, SongCarouselBehaviourSingleItem,
                     SongCarouselBehaviourStaticList, SongCarouselMirrorBehaviour>();
  RegisterComponents<PlaySongScreenSongTypeSelect, SongTypeSelectElement, DeluxeUnlockedStandaloneDialog,
                     HowToGetDeluxeBeatmapsDialog, DifficultyScoringExplainedDialog, DeluxeModeFeatureUnlocksElement,
                     PaintedSongXpBonusElement>();
  RegisterComponents<PlaySongScreen, SongBestScoreElement>();
}

void HomeFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  using enum ScreenPersistenceType;
  screens.Define<PlaySongScreen>({.Layer = ScreenLayer::Top, .LayerIndex = 0});
  screens.DefineOnDemand<PlaySongScreenSongTypeSelect>(ScreenLayer::Dialog, 28, assets.PlaySongScreenSongTypeSelect());
  screens.DefineOnDemand<SoftgateInfoDialog>(
      ScreenLayer::Dialog, 37, assets.SoftgateInfoDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<SongRemovedDialog>(
      ScreenLayer::Dialog, 10, assets.SongRemovalDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<SongsDisabledDialog>(
      ScreenLayer::Dialog, 10, assets.SongsDisabledDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<SongsEnabledDialog>(
      ScreenLayer::Dialog, 10, assets.SongsEnabledDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<SongUnlockedDialog>(
      ScreenLayer::Dialog, 3, assets.SongUnlockedDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<HowToGetDeluxeBeatmapsDialog>(
      ScreenLayer::Dialog, 28, assets.HowToGetDeluxeBeatmapsDialog(), NeverPersist);
  screens.DefineOnDemand<DeluxeUnlockedStandaloneDialog>(
      ScreenLayer::Dialog, 28, assets.DeluxeUnlockedStandaloneDialog(), NeverPersist);
  screens.DefineOnDemand<DifficultyScoringExplainedDialog>(ScreenLayer::Dialog, 29);
}

}  // namespace lumaro
