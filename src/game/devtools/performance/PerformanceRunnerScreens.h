#pragma once
#include "game/devtools/performance/PerformanceRunnerStateSetup.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class SwayText;
class UIButton;

// Shown before each song of a performance run. It names the next test, counts down and then closes.
class PerformanceRunnerIntroScreen final : public UIScreen {
 public:
  static constexpr float TIME_UNTIL_START = 5;  // seconds
  using RunRhythmGameData = PerformanceRunnerStateSetup::RunRhythmGameData;

  // `index` starts at 0. The callback is called when the screen has closed.
  void Setup(int index, int total, const RunRhythmGameData& data, Callback<RunRhythmGameData> onScreenCompleteStartRun);
  void OnUpdate() override;

 private:
  Task<> CountDown(float delay);

  Ref<SwayText> title, runCount, info, countdownLabel;
  RunRhythmGameData runRhythmGameData;
  Callback<RunRhythmGameData> onScreenCompleteStartRun;
  double timeToQuit = 0;  // game time

 public:
  using Self = PerformanceRunnerIntroScreen;
  using Authored = Fields<UIScreen, &Self::title, &Self::runCount, &Self::info, &Self::countdownLabel>;
};

// Shown after the last song of a performance run. It ends the program after a countdown, unless the tester cancels
// that.
class PerformanceRunnerCompleteScreen final : public UIScreen {
 public:
  static constexpr float COUNTDOWN_TIME = 5;  // seconds

  Callback<> Quit;  // tests set this; otherwise the program ends

  void Setup();  // adds the listeners of the buttons
  void OnStarted() override;
  void OnUpdate() override;
  void CancelAutoQuitButtonPressed();
  void FinishButtonPressed();

 private:
  Task<> CountDown(float seconds);

  Ref<UIButton> finishButton, cancelAutoQuitButton;
  Ref<SwayText> countdownLabel;
  double timeToQuit = 0;
  bool countingDown = false;
  TaskHandle finishCountdown;

 public:
  using Self = PerformanceRunnerCompleteScreen;
  using Authored = Fields<UIScreen, &Self::finishButton, &Self::cancelAutoQuitButton, &Self::countdownLabel>;
};

}  // namespace lumaro
