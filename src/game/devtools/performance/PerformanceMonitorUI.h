#pragma once
#include "core/text/CharArray.h"
#include "game/app/performance/PerformanceMonitor.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class BasicFpsRecorder;
class SwayText;

// The performance monitor over the game. It shows the frame rate in green, yellow or red, the length of the last
// stutter, the processor's frequency, and lines that other parts of the game write.
class PerformanceMonitorUI final : public UIScreen, public IPerformanceMonitorDisplay {
 public:
  void Show(bool show) override;
  void UpdateCustomText(const CharArray& charArray) override;
  void ShowProcessorFreq(bool show) override;

  void OnCreated() override;
  void OnUpdate() override;

 private:
  void ShowStutter();

  Inject<BasicFpsRecorder> fpsRecorder;
  Ref<SwayText> fpsTxt, stutteredMsTxt, customTxt, processorFreq;
  Ref<SceneObject> stutteredGO, processorFreqGO, customTxtGO;
  CharArray stringBuilder;

 public:
  using Self = PerformanceMonitorUI;
  using Authored = Fields<UIScreen, &Self::fpsTxt, &Self::stutteredMsTxt, &Self::customTxt, &Self::processorFreq,
                          &Self::stutteredGO, &Self::processorFreqGO, &Self::customTxtGO>;
};

}  // namespace lumaro
