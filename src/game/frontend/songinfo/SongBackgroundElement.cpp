/*
 * Sets a background gradient at once or blends to it in a coroutine. SetGradients() is the one
 * place that writes to the shapes, and it records what they show. `targetGradient` marks a running
 * blend, so each way out of a blend must reset it.
 */
#include "game/frontend/songinfo/SongBackgroundElement.h"

#include "game/config/values/Gradients.h"
#include "game/config/values/SongExtensions.h"
#include "game/ui/shapes/GradientCore.h"
#include "model/config/songs.h"

namespace lumaro {

void SongBackgroundElement::Setup(const Gradient& gradient) {
  StopCoroutine(gradientAnimator);
  SetGradients(gradient);
  // Reset last, because OnDisabled() passes in a reference to the value inside `targetGradient`.
  targetGradient.reset();
}

void SongBackgroundElement::Setup(const config::SongTemplate* song, bool animate) {
  const Gradient gradient = SongExtensions::GetColorGradient(song);
  if (animate) AnimateGradients(gradient, animationTime);
  else Setup(gradient);
}

void SongBackgroundElement::AnimateGradients(const Gradient& gradient, float duration) {
  if (targetGradient || !ActiveAndEnabled()) return Setup(gradient);
  // Set before the coroutine starts, as Blend() reads it.
  targetGradient = gradient;
  gradientAnimator = StartCoroutine(Blend(duration));
}

void SongBackgroundElement::ShowGradientOf(const config::BeatmapTemplate& beatmap, float duration) {
  if (beatmap.Song() && beatmap.Song()->ColorGradient)
    AnimateGradients(ToGradient(*beatmap.Song()->ColorGradient), duration);
}
void SongBackgroundElement::OnDisabled() {
  // A blend that is cut off by hiding jumps to its end colours.
  if (targetGradient) Setup(*targetGradient);
}

Task<> SongBackgroundElement::Blend(float duration) {
  // A copy, since SetGradients() overwrites `currentGradient` in each step.
  const Gradient start = currentGradient;
  for (float elapsed = 0; elapsed < duration; elapsed += FrameClock::Current().DeltaTime()) {
    SetGradients(GradientExtensions::Lerp(start, *targetGradient, elapsed / duration));
    co_await NextFrame();
  }
  // The loop stops short of the full blend, so the exact target is set here. A duration of 0 skips
  // the loop and its division.
  SetGradients(*targetGradient);
  targetGradient.reset();
}

void SongBackgroundElement::SetGradients(const Gradient& gradient) {
  currentGradient = gradient;
  if (gradientCore) gradientCore->SetGradient(gradient);
  if (circleGradientCore) circleGradientCore->SetGradient(gradient);
}

}  // namespace lumaro
