#include "game/frontend/playsong/BindHome.h"

#include "game/frontend/availability/SongAvailabilityDialog.h"
#include "game/frontend/availability/SongAvailabilityNews.h"
#include "game/frontend/carousel/SongCarouselBehaviours.h"
#include "game/frontend/carousel/SongCarouselMirrorBehaviour.h"
#include "game/frontend/deluxe/DeluxeUnlockedStandaloneDialog.h"
#include "game/frontend/deluxe/DifficultyScoringExplainedDialog.h"
#include "game/frontend/deluxe/HowToGetDeluxeBeatmapsDialog.h"
#include "game/frontend/deluxe/PlaySongScreenSongTypeSelect.h"
#include "game/frontend/deluxe/SongTypeSelectElement.h"
#include "game/frontend/options/SettingsMenuButtonElement.h"
#include "game/frontend/playsong/FittedTitle.h"
#include "game/frontend/playsong/HardGateStatusElement.h"
#include "game/frontend/playsong/HomeRewards.h"
#include "game/frontend/playsong/OptionalUpgradePopup.h"
#include "game/frontend/playsong/PostTransitionPopups.h"
#include "game/frontend/playsong/SoftgateInfoDialog.h"
#include "game/frontend/playsong/SongEndIntro.h"
#include "game/frontend/shuffle/ResultsFlowPlayNextSongElement.h"
#include "game/frontend/shuffle/ShufflePlayElement.h"
#include "game/frontend/shuffle/ShufflePlayFrontendController.h"
#include "game/frontend/shuffle/ShufflePlaySwipeRecognitionElement.h"
#include "game/frontend/songchoice/FreeSongChoicePromoScreen.h"
#include "game/frontend/songchoice/FtueSelectSongScreen.h"

namespace lumaro {

void BindHome(DiContainer& frontend) {
  frontend.Bind<PostTransitionPopups>();
  frontend.Bind<HomeRewards>();
  frontend.Bind<OptionalUpgradePopup>();
  frontend.Bind<SongAvailabilityNews>();
  frontend.Bind<FreeSongChoicePromos>();
  frontend.Bind<ShufflePlayFrontendController>();
  frontend.Bind<Signal<SongCarouselSetMusicEvent>>();
  frontend.Bind<Signal<SongCarouselInitialiseMusicEvent>>();
  frontend.Bind<SongCarouselModel>();
}

void RegisterHomeComponents() {
  RegisterComponents<SongEndIntro, FittedTitle, HardGateStatusElement, SoftgateInfoDialog, SettingsMenuButtonElement>();
  RegisterComponents<ShufflePlayElement, ShufflePlaySwipeRecognitionElement, ResultsFlowPlayNextSongElement>();
  RegisterComponents<SongRemovedDialog, SongsDisabledDialog, SongsEnabledDialog, SongsDisabled_SongListFiller>();
  RegisterComponents<FtueSelectSongScreen, FreeSongChoicePromoScreen, SongChoiceList, FtueSelectSongElement>();
  RegisterComponents<SongCarouselView, SongCarouselBehaviourAutoScroll, SongCarouselBehaviourSingleItem,
                     SongCarouselBehaviourStaticList, SongCarouselMirrorBehaviour>();
  RegisterComponents<PlaySongScreenSongTypeSelect, SongTypeSelectElement, DeluxeUnlockedStandaloneDialog,
                     HowToGetDeluxeBeatmapsDialog, DifficultyScoringExplainedDialog>();
}

}  // namespace lumaro
