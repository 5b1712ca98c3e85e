#pragma once
#include "core/text/CharArray.h"
#include "game/app/IDiUpdater.h"

namespace lumaro {

class BasicFpsRecorder;
class CpuFrequencyReader;
class DeviceSettings;

// The monitor's overlay. It belongs to the developer tools.
class IPerformanceMonitorDisplay {
 public:
  virtual void Show(bool show) = 0;
  virtual void UpdateCustomText(const CharArray& text) = 0;  // an empty text hides the line
  virtual void ShowProcessorFreq(bool show) = 0;

 protected:
  ~IPerformanceMonitorDisplay() = default;
};

// Decides when the on-screen performance monitor is shown: by hand, or in auto-show mode while the game stutters, runs
// slowly, has a throttled processor or has custom text to show. Without the developer tools it has no display.
class PerformanceMonitor final : public Object, public IUpdatableBehaviour {
 public:
  // Each of these three ends auto-show.
  void Show();
  void Hide();
  void Toggle();
  bool Showing() const { return showing; }

  void EnableAutoShow(bool enable);
  bool AutoShowEnabled() const { return autoShowEnabled; }
  void EnableShowProcessorFreq(bool enable);
  bool ShowProcessorFreq() const { return showProcessorFreq; }

  // Text appended here is shown for one frame. None while auto-show is off.
  CharArray* TryGetCustomTextWriter() { return autoShowEnabled ? &customTextQueue : nullptr; }

  // Raised when the monitor is to be shown and has no display: the first time, and after a restart has destroyed it.
  // The listener answers with SetDisplay, at once or later.
  Signal<> DisplayWanted;
  void SetDisplay(IPerformanceMonitorDisplay& display);

  void OnInjected() override;
  void Update() override;

 private:
  void WriteProcessorLine();
  bool IsGameSlow(double now);
  void ShowInternal();
  void HideInternal();

  Inject<IDiUpdater> updater;
  Inject<DeviceSettings> deviceSettings;
  Inject<BasicFpsRecorder> fpsRecorder;
  Inject<CpuFrequencyReader> cpuFrequency;
  Weak<IPerformanceMonitorDisplay> monitorUi;
  bool displayOnItsWay = false;
  bool autoShowEnabled = false;
  bool showProcessorFreq = false;
  bool showing = false;
  CharArray customTextQueue;
  double autoShowTillTime = 0;  // real time
};

}  // namespace lumaro
