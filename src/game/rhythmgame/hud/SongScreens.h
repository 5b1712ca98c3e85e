#pragma once
#include "game/rhythmgame/play/IRhythmGameHUD.h"

namespace lumaro {

class LoadingScreenController;
class RhythmGameAccuracyFeedback;
class RhythmGameIntroHUD;
class RhythmGameMissedUI;
class ScreenManager;

// The screens over a song, as the song's context offers them.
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
    bool asked = false;  // once is enough: some are asked for in each frame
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
