#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// Ignores touches where the picture of the image on the same object is transparent.
class SpriteMeshRaycastFilter final : public Component, public IHitFilter {
 public:
  bool IsHit(Vec2 screenPoint, const Ref<Camera>& camera) override;
  using Authored = Fields<Component>;
};

}  // namespace lumaro
