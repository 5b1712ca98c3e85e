/*
 * Estimates in each late update how much the running effects draw, and turns the result into a
 * coloured text. Effects enter and leave the measurement through StartMonitoring and
 * StopMonitoring. The highest value and its music time are kept until the results state, when they
 * are logged if they reached the red limit.
 */
#include "game/rhythmgame/surroundings/visualizer/VisualizerIntensityMonitor.h"

#include "core/time/FrameClock.h"
#include "game/app/performance/PerformanceMonitor.h"
#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/play/GameController.h"
#include "logic/song/GameSetup.h"
#include "model/config/beatmaps.h"

namespace lumaro {

void VisualizerIntensityMonitor::OnInjected() {
  lateUpdater->AddLateUpdatable(this);
  eventBus->AddListener<GameControllerStateChangedEvent>(
      this, &VisualizerIntensityMonitor::OnGameControllerStateChangedEvent);
}

void VisualizerIntensityMonitor::LateUpdate() {
  constexpr float kWholeScreen = 44.444447f, kForBeingThere = 2;
  float sum = 0;
  for (const Ref<VisualizerAction>& action : monitoringVisualizers)
    for (Renderer* renderer : action->Owner()->GetComponentsInChildren<Renderer>()) {
      const Vec3 half = renderer->WorldBounds().extents;
      // Extents are half sizes, so four times their product is the full area. Each renderer counts
      // at most as one whole screen, plus a fixed amount even if it is tiny.
      sum += std::min(4 * half.x * half.y, kWholeScreen) + kForBeingThere;
    }
  // With renderers that fill the screen, 31 give 14 and 32 give 15, the orange limit.
  UpdateReport(static_cast<int>(std::nearbyint(sum / 100)));
  CharArray* shown = report.empty() ? nullptr : performanceMonitor->TryGetCustomTextWriter();
  if (shown) shown->Write(report);
}

void VisualizerIntensityMonitor::UpdateReport(int intensity) {
  const double now = FrameClock::Current().Time();
  // Only a higher value restarts the second. Equal or lower values show the old peak until it
  // expires; then the current value is shown and the next frame starts a new peak.
  if (intensity > peakIntensity) {
    peakIntensity = intensity;
    peakIntensityExpTime = now + 1;
    if (intensity > highestPeakIntensity) {
      highestPeakIntensity = intensity;
      highestPeakIntensityMusicTime = musicPlayerPlaybackTime->MusicSystemPlaybackTimeSeconds();
    }
  } else if (now < peakIntensityExpTime) {
    intensity = peakIntensity;
  } else {
    peakIntensity = 0;
  }
  report.clear();
  // An intensity of 0 leaves the text empty even with the developer setting.
  if (intensity < (developerSettings->DebugSettings_AlwaysShowWizzBangIntensity.Value() ? 1 : OrangeIntensity)) return;
  const char* color = intensity < OrangeIntensity ? "green" : intensity < RedIntensity ? "orange" : "red";
  report = Concat("<color=\"", color, "\">intensity ", intensity, "</color>");
}

void VisualizerIntensityMonitor::OnGameControllerStateChangedEvent(const GameControllerStateChangedEvent& event) {
  if (event.NewState != GameController::StateType::Results || highestPeakIntensity < RedIntensity) return;
  char time[32];
  std::snprintf(time, sizeof time, "%.1f", static_cast<double>(highestPeakIntensityMusicTime));
  Logger::Error(
      1851, Concat("Wizzbang intensity report was ", highestPeakIntensity, " at music time ", time, " seconds in ",
                   gameSetup->BeatMap->idLabel, ". Recommended max intensity is ", RedIntensity));
}

}  // namespace lumaro
