#pragma once
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"

namespace lumaro {

class LoadingScreenController;
class RhythmGameAccuracyFeedback;
class RhythmGameIntroHUD;
class RhythmGameMissedUI;
class ScreenManager;

// Gives the song access to the screens in front of it.
class SongScreens final : public Object, public IRhythmGameScreens {
 public:
  IRhythmGameAccuracyFeedback* AccuracyFeedback() override;
  IRhythmGameMissedUI* MissedUI() override;
  IRhythmGameIntroHUD* IntroHUD() override;
  void Confirm(ConfirmationType type, Callback<> onYes, Callback<> onNo) override;
  Task<> ShowLoadingScreen() override;
  Task<> HideLoadingScreen() override;

 private:
  template <class T>
  struct Screen {
    Ref<T> found;
    bool asked = false;  // requests the screen only once, although some callers ask in each frame
  };
  template <class T> T* Find(Screen<T>& screen);

  Inject<ScreenManager> screenManager;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<logic::GameSetup> gameSetup;
  Screen<RhythmGameAccuracyFeedback> accuracyFeedback;
  Screen<RhythmGameMissedUI> missedUI;
  Screen<RhythmGameIntroHUD> introHUD;
};

}  // namespace lumaro
