#pragma once
#include "game/rhythmgame/music/FlatMesh.h"
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Draws an image in the shape of a 3D model. The sprite is its texture. Without a sprite, it draws nothing. The model
// fills the image's rectangle if its origin is in its middle.
class MeshCore final : public FlowImageCore {
 public:
  FlatMesh shape;

  void OnPopulateMesh(MeshBuilder& mesh) override;
  using Authored = Fields<FlowImageCore, &MeshCore::shape>;
};

}  // namespace lumaro
