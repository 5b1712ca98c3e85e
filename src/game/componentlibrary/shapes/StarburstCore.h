#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Draws rays around the pivot. They use the stripes of the sprite in turn.
class StarburstCore final : public FlowImageCore {
 public:
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  int numSegments = 32, stripeCount = 2;
  float radius = 50;
  float uvBorder = 0.0625f;  // the unused margin of each stripe, so that the next stripe does not show at the edge

 public:
  using Authored = Fields<FlowImageCore, &StarburstCore::numSegments, &StarburstCore::stripeCount,
                          &StarburstCore::radius, &StarburstCore::uvBorder>;
};

}  // namespace lumaro
