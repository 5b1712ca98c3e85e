#pragma once
#include "engine/render/Sprite.h"
#include "engine/ui/Graphic.h"
#include "game/rhythmgame/equaliser/FlatMesh.h"

namespace lumaro {

// Draws a modelled shape on a canvas, as large as its rectangle, painted with a sprite.
class MeshCore final : public Graphic {
 public:
  FlatMesh shape;
  Ref<Sprite> sprite;  // none: plain

  void PopulateMesh(MeshBuilder& mesh) override;
  Ref<Texture> MainTexture() const override { return sprite ? sprite->picture : nullptr; }
  using Authored = Fields<Graphic, &MeshCore::shape, &MeshCore::sprite>;
};

}  // namespace lumaro
