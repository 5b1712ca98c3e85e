#include "game/componentlibrary/song/EqualizerElements.h"

#include <numeric>

#include "game/rhythmgame/music/VisualizerFrequency.h"

namespace lumaro {

void ScalingEqualizerElement::MusicEQChanged(std::span<const float> values) {
  if (!values.empty()) SetScale(std::accumulate(values.begin(), values.end(), 0.f) / static_cast<float>(values.size()));
}

void ScalingEqualizerElement::SetScale(float scale) {
  if (transformToScale) transformToScale->SetLocalScale(minScale + (maxScale - minScale) * scale);
}

void FrequencyRotatorUIElement::MusicEQChanged(std::span<const float> values) {
  if (!values.empty() && fascinatorListener) fascinatorListener->UpdateValue(values[0]);
}

}  // namespace lumaro
