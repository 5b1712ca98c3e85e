#include "game/devtools/performance/PerformanceMonitorUI.h"

#include "engine/app/SystemInfo.h"
#include "engine/ui/Canvas.h"
#include "game/app/performance/BasicFpsRecorder.h"
#include "game/text/SwayText.h"

namespace lumaro {

static constexpr double kStutterShownFor = 2;  // seconds
static constexpr float kGoodFps = 58, kFairFps = 28;
static constexpr Color kGreen{0, 1, 0, 1}, kYellow{1, 235 / 255.0f, 4 / 255.0f, 1}, kRed{1, 0, 0, 1};

static void SetShown(const Ref<SceneObject>& object, bool shown) {
  if (object && object->ActiveSelf() != shown) object->SetActive(shown);
}

static void SetShown(const Ref<SwayText>& text, bool shown) {
  if (text) SetShown(text->Owner(), shown);
}

void PerformanceMonitorUI::OnCreated() {
  UIScreen::OnCreated();
  ShowProcessorFreq(false);
  UpdateCustomText(CharArray());
}

void PerformanceMonitorUI::Show(bool show) {
  if (HasDisplayCanvas()) DisplayCanvas()->SetEnabled(show);
  else Owner()->SetActive(show);
}

void PerformanceMonitorUI::OnUpdate() {
  if (HasDisplayCanvas() && !DisplayCanvas()->Enabled()) return;
  const float fps = fpsRecorder->Fps();
  if (fpsTxt) {
    stringBuilder.Clear();
    stringBuilder.Write(fps, /*maxDecimalPlaces=*/1, /*minDecimalPlaces=*/1);
    fpsTxt->SetLoc(stringBuilder);
    fpsTxt->SetTint(fps > kGoodFps ? kGreen : fps > kFairFps ? kYellow : kRed);
  }
  if (processorFreq && processorFreq->ActiveInHierarchy()) {
    stringBuilder.Clear();
    stringBuilder.WriteRaw(SystemInfo::ProcessorFrequency()).Write("\n MHz");
    processorFreq->SetLoc(stringBuilder);
  }
  ShowStutter();
}

void PerformanceMonitorUI::ShowStutter() {
  const double now = FrameClock::Current().RealtimeSinceStartup();
  const bool isRecent = fpsRecorder->StutterCount() > 0 && fpsRecorder->LastStutteredTime() > now - kStutterShownFor;
  SetShown(stutteredGO, isRecent);
  if (!isRecent || !stutteredMsTxt) return;
  stringBuilder.Clear();
  stringBuilder.WriteRaw(static_cast<int>(std::nearbyint(fpsRecorder->LastStutteredLength() * 1000))).Write("ms");
  stutteredMsTxt->SetLoc(stringBuilder);
}

void PerformanceMonitorUI::UpdateCustomText(const CharArray& charArray) {
  const bool hasText = charArray.Length() > 0;
  SetShown(customTxt, hasText);
  SetShown(customTxtGO, hasText);
  if (customTxt && hasText) customTxt->SetLoc(charArray);
}

void PerformanceMonitorUI::ShowProcessorFreq(bool show) {
  SetShown(processorFreq, show);
  SetShown(processorFreqGO, show);
}

}  // namespace lumaro
