#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Rays around the pivot, which show the sprite's stripes in turn.
class StarburstCore final : public FlowImageCore {
 public:
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  int numSegments = 32, stripeCount = 2;
  float radius = 50;
  float uvBorder = 0.0625f;  // of a stripe, left out so that its neighbour does not bleed in

 public:
  using Authored = Fields<FlowImageCore, &StarburstCore::numSegments, &StarburstCore::stripeCount,
                          &StarburstCore::radius, &StarburstCore::uvBorder>;
};

}  // namespace lumaro
