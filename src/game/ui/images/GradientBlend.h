#pragma once
#include "engine/render/Gradient.h"

namespace lumaro {

class GradientCore;

// Blends several gradient fills to a new gradient. It starts with the gradient of the first fill. A new blend replaces
// a running one.
class GradientBlend final : public Object {
 public:
  void Start(ICoroutineRunner& runner, std::vector<Ref<GradientCore>> fills, Gradient target, float seconds);

 private:
  Task<> AnimateGradients(std::vector<Ref<GradientCore>> fills, Gradient target, float seconds);

  int blendsStarted = 0;
};

}  // namespace lumaro
