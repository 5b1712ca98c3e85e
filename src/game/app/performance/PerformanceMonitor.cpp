#include "game/app/performance/PerformanceMonitor.h"

#include "core/time/FrameClock.h"
#include "engine/app/Application.h"
#include "game/app/performance/BasicFpsRecorder.h"
#include "game/app/performance/CpuFrequencyReader.h"
#include "game/config/DeveloperSettings.h"

namespace lumaro {

static constexpr double kQuietAfterStart = 2;                            // seconds without auto-show
static constexpr double kShownAfterStutter = 2, kShownAfterLowRate = 1;  // seconds
static constexpr float kLowFps = 25;
static constexpr int kFastEnoughKHz = 1'800'000;
static constexpr float kThrottledShare = 0.4f;  // share of the processor's highest frequency

void PerformanceMonitor::OnInjected() {
  const bool wantedByDeveloper =
      Application::IsDebugBuild() && developerSettings->AutoShowFpsEnabled.Value() &&
      !developerSettings->DebugSettings_BeatmapDeviceRecord.Value();
  EnableAutoShow(wantedByDeveloper || developerSettings->DebugSettings_AlwaysShowWizzBangIntensity.Value());
}

void PerformanceMonitor::EnableAutoShow(bool enable) {
  if (autoShowEnabled == enable) return;
  autoShowEnabled = enable;
  if (enable) updater->AddUpdatable(this);
  else updater->RemoveUpdatable(this);
}

void PerformanceMonitor::Show() {
  EnableAutoShow(false);
  ShowInternal();
}

void PerformanceMonitor::Hide() {
  EnableAutoShow(false);
  HideInternal();
}

void PerformanceMonitor::Toggle() {
  const bool hasDisplay = monitorUi || displayOnItsWay;  // false after a restart has destroyed the display
  if (showing && hasDisplay) Hide();
  else Show();
}

void PerformanceMonitor::EnableShowProcessorFreq(bool enable) {
  showProcessorFreq = enable;
  if (monitorUi) monitorUi->ShowProcessorFreq(enable);
}

void PerformanceMonitor::SetDisplay(IPerformanceMonitorDisplay& display) {
  monitorUi = &display;
  displayOnItsWay = false;
  display.Show(showing);
}

void PerformanceMonitor::Update() {
  const double now = FrameClock::Current().RealtimeSinceStartup();
  WriteProcessorLine();
  const bool show = IsGameSlow(now) || customTextQueue.Length() > 0;
  if (monitorUi) monitorUi->UpdateCustomText(customTextQueue);
  customTextQueue.Clear();
  if (show && now > kQuietAfterStart) ShowInternal();
  else if (now > autoShowTillTime) HideInternal();
}

void PerformanceMonitor::WriteProcessorLine() {
  const int current = cpuFrequency->ReadWithSecondCache();
  if (current < 1 || current >= kFastEnoughKHz) return;
  const int highest = cpuFrequency->GetMaxHzWithSecondCache();
  if (highest <= 0 || static_cast<float>(current) / static_cast<float>(highest) >= kThrottledShare) return;
  customTextQueue.Write("CPU ").WriteRaw(current >> 10).Write("/").WriteRaw(highest >> 10).Write("Mhz");
}

// Also sets how long the monitor remains visible.
bool PerformanceMonitor::IsGameSlow(double now) {
  if (fpsRecorder->LastStutteredTime() > now - kShownAfterStutter) {
    autoShowTillTime = fpsRecorder->LastStutteredTime() + kShownAfterStutter;
    return true;
  }
  if (fpsRecorder->Fps() > 0 && fpsRecorder->Fps() < kLowFps) {
    autoShowTillTime = now + kShownAfterLowRate;
    return true;
  }
  return false;
}

void PerformanceMonitor::ShowInternal() {
  const bool wasShowing = std::exchange(showing, true);
  if (monitorUi) {
    if (!wasShowing) monitorUi->Show(true);
  } else if (!std::exchange(displayOnItsWay, true)) {
    DisplayWanted.Dispatch();
  }
}

void PerformanceMonitor::HideInternal() {
  if (!std::exchange(showing, false) || !monitorUi) return;
  customTextQueue.Clear();
  monitorUi->UpdateCustomText(customTextQueue);
  monitorUi->Show(false);
}

}  // namespace lumaro
