#pragma once
#include "engine/render/Gradient.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class GradientCircleCore;
class GradientCore;

// A background with a song's colour gradient. It can blend to the colours of the next song. Template:
// Managed/song/Background.
class SongBackgroundElement final : public UIElement {
 public:
  void Setup(const Gradient& gradient);
  void Setup(const config::SongTemplate* song, bool animate);
  void ResetState() { Setup(defaultGradient); }

  // Blends to the gradient in `duration` seconds. If another blend is running, or if the object is hidden, the gradient
  // is set at once.
  void AnimateGradients(const Gradient& gradient, float duration);

  // A song without a gradient changes nothing.
  void ShowGradientOf(const config::BeatmapTemplate& beatmap, float duration);
  const Gradient& CurrentGradient() const { return currentGradient; }

  void OnCreated() override { ResetState(); }
  void OnDisabled() override;

 private:
  void SetGradients(const Gradient& gradient);
  Task<> Blend(float duration);

  Ref<GradientCore> gradientCore;              // can be null
  Ref<GradientCircleCore> circleGradientCore;  // can be null
  Gradient defaultGradient;
  float animationTime = 0.4f;  // seconds

  Gradient currentGradient;
  std::optional<Gradient> targetGradient;  // set while a blend is running
  TaskHandle gradientAnimator;

 public:
  using Self = SongBackgroundElement;
  using Authored =
      Fields<UIElement, &Self::gradientCore, &Self::circleGradientCore, &Self::defaultGradient, &Self::animationTime>;
};

}  // namespace lumaro
