#include "game/componentlibrary/app/ContextPauseDetection.h"

#include "core/text/Grouped.h"
#include "core/time/Clock.h"
#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/app/contexts/SessionContext.h"

namespace lumaro::AppLifeCycle {

static std::string Whole(double number) { return Grouped(std::to_string(std::llround(number))); }

void AppPauseResumeRestartDetection::OnAppPause(bool paused) {
  if (paused == isPaused) return;
  isPaused = paused;
  const DateTime now = SystemClock::Read();
  if (!paused) return Resume(now);
  pausedTime = now;
  Logger::Info(Concat("APP: Pausing @ ", now.ToString(), "."));
  Dispatch(PauseResumeOrRestart::Paused, {});
}

void AppPauseResumeRestartDetection::Resume(DateTime now) {
  const TimeSpan elapsed = now - pausedTime;
  const std::string seconds = Whole(elapsed.TotalSeconds());
  const bool wentBackwards = elapsed < TimeSpan();
  if (RestartAfterDuration <= TimeSpan() || (!wentBackwards && elapsed < RestartAfterDuration)) {
    Logger::Info(Concat("APP: Resuming after ", seconds, " seconds @ ", now.ToString()));
    return Dispatch(PauseResumeOrRestart::Resumed, elapsed);
  }
  if (wentBackwards)
    Logger::Warn(Concat("APP: Time went backwards by ", Whole(elapsed.TotalSeconds() * 1000),
                        "ms, restarting due to uncertainty @ ", now.ToString()));
  else Logger::Warn(Concat("APP: Paused for ", seconds, " seconds, restarting @ ", now.ToString()));
  Dispatch(PauseResumeOrRestart::Restarting, elapsed);
  Restart();
}

// Containers also resolve the signals of their parents. So a signal that is bound in a parent is dispatched more than
// once.
void AppPauseResumeRestartDetection::Dispatch(PauseResumeOrRestart action, TimeSpan timeTaken) {
  auto dispatchIn = [&](DiContainer* container) {
    if (!container) return;  // the context has not started
    if (auto* signal = container->Resolve<Signal<PauseResumeOrRestartEvent>>()) signal->Dispatch({action, timeTaken});
  };
  if (DiSceneContext::Exists()) dispatchIn((*DiSceneContext::Current)->Container());
  if (SessionContext::Exists()) dispatchIn(SessionContext::CurrentContainer());
  dispatchIn(AppContext::Instance().Container());
}

void AppPauseResumeRestartDetection::Restart() {
  if (restart) return restart->Dispatch({});
  Logger::Warn(
      "No Signal<RestartEvent> binding. Either bind or override the Restart() method of AppPauseResumeRestartDetection.");
}

void AppPauseResumeRestartDetection::DebugDispatchRestarting() {
  OnAppPause(/*paused=*/true);
  pausedTime = SystemClock::Read() - TimeSpan::FromHours(5);
  OnAppPause(/*paused=*/false);
}

}  // namespace lumaro::AppLifeCycle
