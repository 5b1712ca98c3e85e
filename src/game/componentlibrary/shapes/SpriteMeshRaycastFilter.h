#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// Ignores touches on the transparent edges of an image. It uses the outline of the sprite on the same object.
class SpriteMeshRaycastFilter final : public Component, public IHitFilter {
 public:
  bool IsHit(Vec2 screenPoint, const Ref<Camera>& camera) override;
  using Authored = Fields<Component>;
};

}  // namespace lumaro
