#pragma once
#include "game/rhythmgame/equaliser/FlatMesh.h"
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Draws an image in the shape of a 3D model. The model fills the image's rectangle, and the sprite is its texture.
class MeshCore final : public FlowImageCore {
 public:
  FlatMesh shape;

  void OnPopulateMesh(MeshBuilder& mesh) override;
  using Authored = Fields<FlowImageCore, &MeshCore::shape>;
};

}  // namespace lumaro
