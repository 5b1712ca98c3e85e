#include "game/rhythmgame/music/VisualizerFrequency.h"

#include "core/time/FrameClock.h"

namespace lumaro {

void VisualizerFrequencyRotator::OnUpdate() {
  baseRotation = std::fmod(baseRotation + FrameClock::Current().DeltaTime() * baseRotationSpeed, 360.0f);
  Placement()->SetLocalRotation(Quat::Euler({0, 0, -(baseRotation + visualiserExtraAngle * softenedValue)}));
}

void VisualizerFrequencyScaler::RememberScale() {
  if (!originalScale) originalScale = Placement()->LocalScale();
}

void VisualizerFrequencyScaler::UpdateFrequencyValue(float value) {
  RememberScale();
  const float scale = std::clamp(minScale + (maxScale - minScale) * value, minScale, maxScale);
  Placement()->SetLocalScale({originalScale->x * scale, originalScale->y * scale, originalScale->z});
}

}  // namespace lumaro
