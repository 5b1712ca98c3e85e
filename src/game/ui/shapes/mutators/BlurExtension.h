#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Leaves ever fainter copies of a moving image at its last places.
class BlurExtension final : public FlowImageMutator {
 public:
  void OnPopulateMesh(MeshBuilder& mesh) override;
  void OnLateUpdate() override;
  void OnDisabled() override { Change(trail, {}); }

 private:
  int history = 5;
  float alpha = 0.5f;       // of each, from the one before
  std::vector<Vec2> trail;  // the newest first

 public:
  using Authored = Fields<FlowImageMutator, &BlurExtension::history, &BlurExtension::alpha>;
};

}  // namespace lumaro
