#include "game/services/analytics/VantorFrontendAnalytics.h"

#include "game/app/lifecycle/AppState.h"
#include "game/app/performance/BasicFpsRecorder.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

using Self = VantorFrontendAnalytics;

static constexpr double TransitionTimeDuration = 1;  // seconds

Self::Moment Self::Moment::Now() {
  return {FrameClock::Current().RealtimeSinceStartup(), FrameClock::Current().FrameCount()};
}

float Self::Moment::RateSince(const Moment& before) const {
  return time > before.time ? static_cast<float>(static_cast<double>(frame - before.frame) / (time - before.time)) : 0;
}

void Self::OnInjected() {
  updater->AddUpdatable(this);
  trackAppView->Add(this, &Self::OnTrackAppViewChanged);
  appStateChanged->Add(this, &Self::OnStateChangedListener);
}

void Self::OnTrackAppViewChanged(const TrackAppViewSessionEvent& event) {
  for (FrontendTabSample& tab : tabSamples) {
    if (event.AppViewArea != tab.viewName) continue;
    CompleteFrontendSample();
    activeSample = ActiveFrontendSample{&tab, Moment::Now()};
  }
}

void Self::Update() {
  if (!activeSample) return;
  ActiveFrontendSample& visit = *activeSample;
  if (!visit.transitionEnd && Moment::Now().time - visit.transitionStart.time >= TransitionTimeDuration)
    visit.transitionEnd = Moment::Now();
  if (!visit.transitionEnd) return;
  visit.MinFps = std::min(visit.MinFps, fpsRecorder->Fps());
  visit.MaxFps = std::max(visit.MaxFps, fpsRecorder->Fps());
}

void Self::CompleteFrontendSample() {
  if (!activeSample) return;
  const ActiveFrontendSample visit = *std::exchange(activeSample, std::nullopt);
  const Moment now = Moment::Now(), transitionEnd = visit.transitionEnd.value_or(now);
  const float transitionRate = transitionEnd.RateSince(visit.transitionStart), idleRate = now.RateSince(transitionEnd);
  if (!visit.TabSample->InitialTransitionFps) {
    visit.TabSample->InitialTransitionFps = transitionRate;
    if (!visit.transitionEnd) return;
  }
  FrontendTabSample::Visits& visits = visit.TabSample->sinceLastReport;
  const auto count = static_cast<float>(++visits.NumSamples);
  visits.AverageTransitionFps += (transitionRate - visits.AverageTransitionFps) / count;
  visits.AverageIdleFps += (idleRate - visits.AverageIdleFps) / count;
  visits.MinIdleFps = std::min({visits.MinIdleFps, visit.MinFps, idleRate});
  visits.MaxIdleFps = std::max({visits.MaxIdleFps, visit.MaxFps, idleRate});
}

void Self::OnStateChangedListener(const Performance_AppStateChangedEvent& event) {
  using enum Performance_AppStateChangedEvent::Stage;
  if (event.CurrentStage != LoadingIntoRhythmGame && event.CurrentStage != LoadedIntoRhythmGame) return;
  CompleteFrontendSample();
  if (event.CurrentStage == LoadingIntoRhythmGame) return;
  DynamicEvent report = DynamicEvent("performance.transition").Add("play_id", event.PlayId);
  for (FrontendTabSample& tab : tabSamples) {
    AddAnalytics(report, tab);
    tab.sinceLastReport = {};
  }
  appAnalytics->TrackEvent(report);
}

void Self::AddAnalytics(DynamicEvent& event, const FrontendTabSample& tab) {
  const FrontendTabSample::Visits& visits = tab.sinceLastReport;
  auto add = [&](const char* name, auto value) { event.Add(Concat(tab.AnalyticsPrefix, name), value); };
  add("visited", visits.NumSamples > 0);
  add("idle_min_fps", visits.NumSamples > 0 ? visits.MinIdleFps : 0);
  add("idle_max_fps", visits.MaxIdleFps);
  add("avg_idle_fps", visits.AverageIdleFps);
  add("initial_transition_fps", tab.InitialTransitionFps.value_or(0));
  add("avg_transition_fps", visits.AverageTransitionFps);
}

}  // namespace lumaro
