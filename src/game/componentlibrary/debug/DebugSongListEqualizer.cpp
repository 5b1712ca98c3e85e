#include "game/componentlibrary/debug/DebugSongListEqualizer.h"

namespace lumaro {

void DebugSongListEqualizer::OnUpdate() {
  if (numBars != numBarsCreated) RecreateEQ();
}

void DebugSongListEqualizer::RecreateEQ() {
  Cleanup();
  maxBarHeight = barContainer->Rect().height;
  numBarsCreated = numBars;
  if (numBars > 0) musicEQController->AddListener(numBars, this);
  barTemplate->Owner()->SetActive(true);
  for (int i = 0; i < numBars; ++i) bars.emplace_back(Instantiate(*barTemplate, barTemplate->Parent()));
  barTemplate->Owner()->SetActive(false);
}

void DebugSongListEqualizer::Cleanup() {
  if (numBarsCreated > 0 && musicEQController) musicEQController->RemoveListener(numBarsCreated, this);
  for (const Ref<RectTransform>& bar : std::exchange(bars, {}))
    if (bar) Destroy(bar->Owner());
}

void DebugSongListEqualizer::MusicEQChanged(std::span<const float> values) {
  for (std::size_t i = 0; i < std::min(values.size(), bars.size()); ++i)
    bars[i]->SetSizeDelta({bars[i]->SizeDelta().x, values[i] * maxBarHeight});
}

}  // namespace lumaro
