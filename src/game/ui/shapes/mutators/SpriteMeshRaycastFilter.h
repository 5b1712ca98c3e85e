#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// Beside an image: only its sprite's own outline can be touched, not the empty edges that were cut away.
class SpriteMeshRaycastFilter final : public Component, public IHitFilter {
 public:
  bool IsHit(Vec2 screenPoint, const Ref<Camera>& camera) override;
  using Authored = Fields<Component>;
};

}  // namespace lumaro
