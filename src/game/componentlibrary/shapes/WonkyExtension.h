#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Moves the four corners of an image. Everything between them moves with them.
class WonkyExtension final : public FlowImageMutator {
 public:
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  Vec2 topLeftOffset, topRightOffset, bottomLeftOffset, bottomRightOffset;  // units

 public:
  using Authored = Fields<FlowImageMutator, &WonkyExtension::topLeftOffset, &WonkyExtension::topRightOffset,
                          &WonkyExtension::bottomLeftOffset, &WonkyExtension::bottomRightOffset>;
};

}  // namespace lumaro
