#include "game/frontend/playsong/BindHome.h"

#include "game/frontend/deluxe/DeluxeUnlockedStandaloneDialog.h"
#include "game/frontend/deluxe/DifficultyScoringExplainedDialog.h"
#include "game/frontend/deluxe/HowToGetDeluxeBeatmapsDialog.h"
#include "game/frontend/deluxe/PlaySongScreenSongTypeSelect.h"
#include "game/frontend/deluxe/SongTypeSelectElement.h"
#include "game/frontend/options/SettingsMenuButtonElement.h"
#include "game/frontend/playsong/HardGateStatusElement.h"
#include "game/frontend/playsong/PostTransitionPopups.h"
#include "game/frontend/playsong/SoftgateInfoDialog.h"
#include "game/frontend/shuffle/ShufflePlayElement.h"
#include "game/frontend/shuffle/ShufflePlayFrontendController.h"
#include "game/frontend/shuffle/ShufflePlaySwipeRecognitionElement.h"

namespace lumaro {

void BindHome(DiContainer& frontend) {
  frontend.Bind<PostTransitionPopups>();
  frontend.Bind<ShufflePlayFrontendController>();
}

void RegisterHomeComponents() {
  RegisterComponents<HardGateStatusElement, SoftgateInfoDialog, SettingsMenuButtonElement>();
  RegisterComponents<ShufflePlayElement, ShufflePlaySwipeRecognitionElement>();
  RegisterComponents<PlaySongScreenSongTypeSelect, SongTypeSelectElement, DeluxeUnlockedStandaloneDialog, HowToGetDeluxeBeatmapsDialog,
                     DifficultyScoringExplainedDialog>();
}

}  // namespace lumaro
