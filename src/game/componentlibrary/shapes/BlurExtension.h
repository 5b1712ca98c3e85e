#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Draws copies of a moving image at its last positions. Older copies are more transparent.
class BlurExtension final : public FlowImageMutator {
 public:
  void OnPopulateMesh(MeshBuilder& mesh) override;
  void OnLateUpdate() override;
  void OnDisabled() override { Change(trail, {}); }

 private:
  int history = 5;
  float alpha = 0.5f;       // the factor from one copy to the next
  Vec2 lastPosition;        // stays while the component is disabled, so that an image at rest is drawn only once
  std::vector<Vec2> trail;  // starts with the newest position

 public:
  using Authored = Fields<FlowImageMutator, &BlurExtension::history, &BlurExtension::alpha>;
};

}  // namespace lumaro
