#include "game/rhythmgame/hud/SongScreens.h"

#include "game/rhythmgame/hud/RhythmGameAccuracyFeedback.h"
#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"
#include "game/rhythmgame/hud/RhythmGameMissedUI.h"
#include "game/rhythmgame/hud/RhythmGamePauseConfirmationScreen.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

template <class T>
T* SongScreens::Find(Screen<T>& screen) {
  if (!std::exchange(screen.asked, true))
    screenManager->RequestScreen<T>({this, [&screen](T* loaded) { screen.found = loaded; }}, /*lockInput=*/false);
  return screen.found.get();
}

IRhythmGameAccuracyFeedback* SongScreens::AccuracyFeedback() { return Find(accuracyFeedback); }
IRhythmGameMissedUI* SongScreens::MissedUI() { return Find(missedUI); }
IRhythmGameIntroHUD* SongScreens::IntroHUD() { return Find(introHUD); }

void SongScreens::Confirm(ConfirmationType type, Callback<> onYes, Callback<> onNo) {
  screenManager->RequestScreen<RhythmGamePauseConfirmationScreen>(
      {this, [type, onYes, onNo](RhythmGamePauseConfirmationScreen* screen) {
         if (!screen) return onYes();  // without the screen, the player cannot be asked
         screen->Setup(type, onYes, onNo);
         screen->Enter();
       }});
}

Task<> SongScreens::ShowLoadingScreen() {
  co_await loadingScreenController->ShowCoroutine(
      LoadingScreenType::RhythmGame, LoadingScreenDataProvider::CreateForBeatmap(gameSetup->BeatMap));
}

Task<> SongScreens::HideLoadingScreen() { co_await loadingScreenController->HideCoroutine(); }

}  // namespace lumaro
