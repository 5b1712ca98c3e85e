#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// The light that a flying object leaves behind. It begins at the middle of its rectangle, and becomes narrower and
// darker towards its end.
class LightTrail final : public Graphic {
 public:
  using Way = std::array<Vec2, 9>;  // where the object is now, and where it was before; in units of this object
  void Follow(const Way& newWay);
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  Way way{};

 public:
  using Authored = Fields<Graphic>;
};

}  // namespace lumaro
