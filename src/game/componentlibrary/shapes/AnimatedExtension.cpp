#include "game/componentlibrary/shapes/AnimatedExtension.h"

#include "core/time/FrameClock.h"
#include "engine/app/Random.h"

namespace lumaro {

void AnimatedExtension::Play() {
  if (std::exchange(isPlaying, true)) return;
  position = randomStartFrame && !sprites.empty() ? static_cast<float>(Random::Range(0, Count())) : 0;
}

void AnimatedExtension::SetFrame(int index) {
  if (sprites.empty()) return;
  Stop();
  image->SetPicture(sprites[std::clamp(index, 0, Count() - 1)]);
}

void AnimatedExtension::SetFrame(float ratio) {
  SetFrame(static_cast<int>(std::nearbyint(static_cast<float>(Count() - 1) * std::clamp(ratio, 0.0f, 1.0f))));
}

void AnimatedExtension::OnUpdate() {
  if (!isPlaying || sprites.empty() || framesPerSecond <= 0) return;
  position += FrameClock::Current().DeltaTime() * framesPerSecond;
  if (!loop && position >= static_cast<float>(Count())) return SetFrame(Count() - 1);
  position = std::fmod(position, static_cast<float>(Count()));
  image->SetPicture(sprites[static_cast<int>(position)]);
}

}  // namespace lumaro
