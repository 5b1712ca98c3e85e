#pragma once
#include "game/rhythmgame/equaliser/FlatMesh.h"
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Gives an image a modelled shape, as large as its rectangle, painted with its sprite.
class MeshCore final : public FlowImageCore {
 public:
  FlatMesh shape;

  void OnPopulateMesh(MeshBuilder& mesh) override;
  using Authored = Fields<FlowImageCore, &MeshCore::shape>;
};

}  // namespace lumaro
