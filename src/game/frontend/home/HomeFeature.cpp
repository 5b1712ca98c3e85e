#include "game/frontend/home/HomeFeature.h"

#include "game/frontend/home/FittedTitle.h"
#include "game/frontend/home/FreeMoment.h"
#include "game/frontend/home/HardGateStatusElement.h"
#include "game/frontend/home/OptionalUpgradePopup.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/home/SoftgateInfoDialog.h"
#include "game/frontend/home/SongEndIntro.h"
#include "game/frontend/home/deluxe/DeluxeBeatmapsClient.h"
#include "game/frontend/home/deluxe/DeluxeModeFeatureUnlocksElement.h"
#include "game/frontend/home/deluxe/DeluxeUnlockedStandaloneDialog.h"
#include "game/frontend/home/deluxe/DifficultyScoringExplainedDialog.h"
#include "game/frontend/home/deluxe/HowToGetDeluxeBeatmapsDialog.h"
#include "game/frontend/home/deluxe/PlaySongScreenSongTypeSelect.h"
#include "game/frontend/home/deluxe/SongTypeSelectElement.h"
#include "game/frontend/home/shuffle/ShufflePlayController.h"
#include "game/frontend/home/shuffle/ShufflePlayElement.h"
#include "game/frontend/home/shuffle/ShufflePlayFrontendController.h"
#include "game/frontend/home/shuffle/ShufflePlayModel.h"
#include "game/frontend/home/shuffle/ShufflePlayPicker.h"
#include "game/frontend/home/shuffle/ShufflePlaySwipeRecognitionElement.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/songinfo/PaintedSongXpBonusElement.h"
#include "game/frontend/songinfo/SongBestScoreElement.h"
#include "game/frontend/songinfo/carousel/SongCarouselBehaviours.h"
#include "game/frontend/songinfo/carousel/SongCarouselMirrorBehaviour.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void HomeFeature::BindSession(DiContainer& session) {
  session.Bind<Signal<MovedToNextShufflePlayBeatmapEvent>>();
  session.Bind<Signal<MovedToPreviousShuffleBeatmapSongEvent>>();
  session.Bind<Signal<RefreshShuffleBeatmapVisualsEvent>>();
  session.Bind<DeluxeBeatmapsClient>();
  session.Bind<ShufflePlayModel>();
  session.Bind<ShufflePlayPicker>();
  session.Bind<ShufflePlayController>();
}

void HomeFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<PostTransitionPopups>();
  frontend.Bind<FreeMoment>();
  frontend.Bind<OptionalUpgradePopup>();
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
  RegisterComponents<SongEndIntro, FittedTitle, HardGateStatusElement, SoftgateInfoDialog>();
  RegisterComponents<ShufflePlayElement, ShufflePlaySwipeRecognitionElement>();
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
  screens.DefineOnDemand<HowToGetDeluxeBeatmapsDialog>(
      ScreenLayer::Dialog, 28, assets.HowToGetDeluxeBeatmapsDialog(), NeverPersist);
  screens.DefineOnDemand<DeluxeUnlockedStandaloneDialog>(
      ScreenLayer::Dialog, 28, assets.DeluxeUnlockedStandaloneDialog(), NeverPersist);
  screens.DefineOnDemand<DifficultyScoringExplainedDialog>(ScreenLayer::Dialog, 29);
}

}  // namespace lumaro
