#pragma once
#include "engine/render/Gradient.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class GradientCircleCore;
class GradientCore;

// A background in a song's colour gradient, which can blend into the next song's. Template: Managed/song/Background.
class SongBackgroundElement final : public UIElement {
 public:
  void Setup(const Gradient& gradient);
  void Setup(const config::SongTemplate* song, bool animate);
  void ResetState() { Setup(defaultGradient); }

  // Blends over that many seconds. While another blend runs, or while it is hidden, the gradient is set at once.
  void AnimateGradients(const Gradient& gradient, float duration);

  void ShowGradientOf(const config::BeatmapTemplate& beatmap,
                      float duration);  // a song without a gradient changes nothing
  const Gradient& CurrentGradient() const { return currentGradient; }

  void OnCreated() override { ResetState(); }
  void OnDisabled() override;

 private:
  void SetGradients(const Gradient& gradient);
  Task<> Blend(float duration);

  Ref<GradientCore> gradientCore;              // may be missing
  Ref<GradientCircleCore> circleGradientCore;  // may be missing
  Gradient defaultGradient;
  float animationTime = 0.4f;  // seconds

  Gradient currentGradient;
  std::optional<Gradient> targetGradient;  // while a blend runs
  TaskHandle gradientAnimator;

 public:
  using Self = SongBackgroundElement;
  using Authored =
      Fields<UIElement, &Self::gradientCore, &Self::circleGradientCore, &Self::defaultGradient, &Self::animationTime>;
};

}  // namespace lumaro
