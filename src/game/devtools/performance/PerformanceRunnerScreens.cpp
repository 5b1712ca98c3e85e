#include "game/devtools/performance/PerformanceRunnerScreens.h"

#include "engine/app/Application.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

std::string PerformanceRunnerStateSetup::RunRhythmGameData::InfoText() const {
  const auto& shown = GameSetup->ActiveRenderSettings;
  return Concat(
      ExtraInfo, ExtraInfo.empty() ? "" : "\n", "RenderCharacters:", shown.RenderCharacters,
      "\nRenderEnvironment:", shown.RenderBackground, "\nRenderInteractions:", shown.RenderInteractions, "\n");
}

static int WholeSecondsUntil(double time) {
  return std::max(0, static_cast<int>(std::floor(time - FrameClock::Current().Time() + 1)));
}

static void Write(const Ref<SwayText>& label, std::string_view text) {
  if (label) label->SetLocalisedText(text);
}

// ---- PerformanceRunnerIntroScreen

void PerformanceRunnerIntroScreen::Setup(
    int index, int total, const RunRhythmGameData& data, Callback<RunRhythmGameData> onComplete) {
  runRhythmGameData = data;
  onScreenCompleteStartRun = std::move(onComplete);
  Write(title, data.Title);
  Write(info, data.InfoText());
  Write(runCount, Concat("Test ", index + 1, "/", total));
  timeToQuit = FrameClock::Current().Time() + TIME_UNTIL_START;
  RunToTheEnd(CountDown(TIME_UNTIL_START));
}

void PerformanceRunnerIntroScreen::OnUpdate() {
  // Without the limit the first frame would show 6 seconds.
  const int seconds = std::min(WholeSecondsUntil(timeToQuit), static_cast<int>(TIME_UNTIL_START));
  Write(countdownLabel, Concat("Starting test in ", seconds, "s"));
}

Task<> PerformanceRunnerIntroScreen::CountDown(float delay) {
  co_await Wait(delay);
  while (!CanClose()) co_await NextFrame();
  Close({this, [this] {
           if (onScreenCompleteStartRun) onScreenCompleteStartRun(runRhythmGameData);
         }});
}

// ---- PerformanceRunnerCompleteScreen

void PerformanceRunnerCompleteScreen::Setup() {
  if (finishButton) finishButton->AddListener({this, &PerformanceRunnerCompleteScreen::FinishButtonPressed});
  if (cancelAutoQuitButton)
    cancelAutoQuitButton->AddListener({this, &PerformanceRunnerCompleteScreen::CancelAutoQuitButtonPressed});
}

void PerformanceRunnerCompleteScreen::OnStarted() {
  UIScreen::OnStarted();
  timeToQuit = FrameClock::Current().Time() + COUNTDOWN_TIME;
  finishCountdown = RunToTheEnd(CountDown(COUNTDOWN_TIME));
  countingDown = true;
  if (finishButton) finishButton->Owner()->SetActive(false);
}

void PerformanceRunnerCompleteScreen::OnUpdate() {
  if (!countingDown) return;
  const int seconds = std::min(WholeSecondsUntil(timeToQuit), static_cast<int>(COUNTDOWN_TIME));
  Write(countdownLabel, Concat("Quitting In ", seconds, "s"));
}

void PerformanceRunnerCompleteScreen::CancelAutoQuitButtonPressed() {
  countingDown = false;
  if (cancelAutoQuitButton) cancelAutoQuitButton->Owner()->SetActive(false);
  if (finishButton) finishButton->Owner()->SetActive(true);
  if (countdownLabel) countdownLabel->Owner()->SetActive(false);
  StopTask(finishCountdown);
}

Task<> PerformanceRunnerCompleteScreen::CountDown(float seconds) {
  co_await Wait(seconds);
  FinishButtonPressed();
}

void PerformanceRunnerCompleteScreen::FinishButtonPressed() {
  if (Quit) Quit();
  else Application::Quit();
}

}  // namespace lumaro
