#include "game/app/lifecycle/AppPauseResumeRestartDetection.h"

#include "game/app/contexts/SessionContext.h"
#include "model/config/common.h"
#include "model/config/game.h"

namespace lumaro {

// Formats a positive number, such as "12,345".
static std::string WithSeparators(double number) {
  std::string digits = Concat(std::llround(number));
  for (std::size_t end = digits.size(); end > 3; end -= 3) digits.insert(end - 3, ",");
  return digits;
}

static std::string AtNow() { return " @ " + SystemClock::Read().ToString(); }

void AppPauseResumeRestartDetection::OnAppPause(bool paused) {
  if (paused == isPaused) return;
  isPaused = paused;
  if (paused) Pause();
  else Resume();
}

void AppPauseResumeRestartDetection::OnUpdate() {
  if (!isPaused) lastActive = SystemClock::Read();
}

void AppPauseResumeRestartDetection::Pause() {
  Logger::InfoCh("Game", Concat("APP: Pausing @ ", lastActive.ToString(), "."));
  pauseResumeOrRestart->Dispatch({PauseResumeOrRestart::Paused});
}

void AppPauseResumeRestartDetection::Resume() {
  TimeSpan away = SystemClock::Read() - lastActive;
  if (std::string reason = ReasonToRestart(away); !reason.empty()) {
    Logger::WarnCh("Game", reason);
    pauseResumeOrRestart->Dispatch({PauseResumeOrRestart::Restarting});
    restart->Dispatch({});
    return;
  }
  Logger::InfoCh(
      "Game", Concat("APP: Resuming after ", WithSeparators(std::abs(away.TotalSeconds())), " seconds", AtNow()));
  pauseResumeOrRestart->Dispatch({PauseResumeOrRestart::Resumed});
}

std::string AppPauseResumeRestartDetection::ReasonToRestart(TimeSpan away) {
  if (std::exchange(forceRestartOnResume, false)) return "APP: forceRestartOnResume is set. force restarting...";
  if (LongestPause() <= TimeSpan() || !CanRestart() || staysAfterAbsence) return {};
  if (away < TimeSpan()) {
    const std::string milliseconds = WithSeparators(-away.TotalSeconds() * 1000);
    return Concat("APP: Time went backwards by ", milliseconds, "ms, restarting due to uncertainty", AtNow());
  }
  if (away < LongestPause()) return {};
  return Concat("APP: Paused for ", WithSeparators(away.TotalSeconds()), " seconds, restarting", AtNow());
}

TimeSpan AppPauseResumeRestartDetection::LongestPause() const {
  const auto& settings = gameConfig->Data().Config;
  if (!settings) return {};
  return isIAPPurchaseActive ? settings->restartAfterPausedDuration() + settings->restartAfterPausedExtraTimeForIAP()
                             : settings->restartAfterPausedDuration();
}

bool AppPauseResumeRestartDetection::CanRestart() const { return StartUpSequenceComplete || SessionContext::Exists(); }

void AppPauseResumeRestartDetection::DebugDispatchRestarting() {
  OnAppPause(true);
  lastActive = SystemClock::Read() - LongestPause();
  OnAppPause(false);
}

}  // namespace lumaro
