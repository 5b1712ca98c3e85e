#pragma once
#include "game/devtools/performance/PerformanceRunnerStateSetup.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class SwayText;
class UIButton;

// Before each song of a performance run: what is tested next. It counts down and closes by itself.
class PerformanceRunnerIntroScreen final : public UIScreen {
 public:
  static constexpr float TIME_UNTIL_START = 5;  // seconds
  using RunRhythmGameData = PerformanceRunnerStateSetup::RunRhythmGameData;

  // The index counts from 0. The callback comes when the screen has closed.
  void Setup(int index, int total, const RunRhythmGameData& data, Callback<RunRhythmGameData> onScreenCompleteStartRun);
  void OnUpdate() override;

 private:
  Task<> CountDown(float delay);

  Ref<SwayText> title, runCount, info, countdownLabel;
  RunRhythmGameData runRhythmGameData;
  Callback<RunRhythmGameData> onScreenCompleteStartRun;
  double timeToQuit = 0;  // in the game's time, as the wait

 public:
  using Self = PerformanceRunnerIntroScreen;
  using Authored = Fields<UIScreen, &Self::title, &Self::runCount, &Self::info, &Self::countdownLabel>;
};

// After the last song. It ends the program, unless the tester cancels that.
class PerformanceRunnerCompleteScreen final : public UIScreen {
 public:
  static constexpr float COUNTDOWN_TIME = 5;  // seconds

  Callback<> Quit;  // in place of ending the program, for tests

  void Setup();  // connects the buttons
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
