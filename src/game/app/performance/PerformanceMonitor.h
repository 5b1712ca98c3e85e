#pragma once
#include "core/text/CharArray.h"
#include "game/app/IDiUpdater.h"

namespace lumaro {

class BasicFpsRecorder;
class CpuFrequencyReader;
class DeveloperSettings;

// The display of the monitor. Only the developer tools have one.
class IPerformanceMonitorDisplay {
 public:
  virtual void Show(bool show) = 0;
  virtual void UpdateCustomText(const CharArray& text) = 0;  // an empty text hides the line
  virtual void ShowProcessorFreq(bool show) = 0;

 protected:
  ~IPerformanceMonitorDisplay() = default;
};

// Decides when the performance monitor is shown. In auto-show mode it is shown while the game stutters or is slow,
// while the processor is slowed down, or while there is custom text. Without the developer tools there is no display.
class PerformanceMonitor final : public Object, public IUpdatableBehaviour {
 public:
  // These three functions end auto-show.
  void Show();
  void Hide();
  void Toggle();
  bool Showing() const { return showing; }

  void EnableAutoShow(bool enable);
  bool AutoShowEnabled() const { return autoShowEnabled; }
  void EnableShowProcessorFreq(bool enable);
  bool ShowProcessorFreq() const { return showProcessorFreq; }

  // Text that is added here is shown for one frame. Returns null while auto-show is off.
  CharArray* TryGetCustomTextWriter() { return autoShowEnabled ? &customTextQueue : nullptr; }

  // Dispatched when the monitor must be shown but has no display: the first time, and after a restart. The listener
  // then calls SetDisplay, at once or later.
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
  Inject<DeveloperSettings> developerSettings;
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
