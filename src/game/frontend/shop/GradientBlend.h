#pragma once
#include "engine/render/Gradient.h"

namespace lumaro {

class GradientCore;

// Blends gradient fills from what the first of them shows to another gradient. A new blend replaces the running one.
class GradientBlend final : public Object {
 public:
  void Start(ICoroutineRunner& runner, std::vector<Ref<GradientCore>> fills, Gradient target, float seconds);

 private:
  Task<> AnimateGradients(std::vector<Ref<GradientCore>> fills, Gradient target, float seconds);

  int blendsStarted = 0;
};

}  // namespace lumaro
