#pragma once
#include "game/rhythmgame/visuals/notes/TileVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/WithFlickArrow.h"

namespace lumaro {

// A tile with an arrow. After a touch, it glows, but continues to move until it is swiped.
class FlickInteractionVisual3DBendy final : public WithFlickArrow<TileVisual3DBendy> {
 public:
  void OnTouchDown(double songTime) override;
  void OnHit(double songTime) override;

 protected:
  void ShapeMeshes(const InteractionVisualSizeInformation& size) override;
  bool HasOutline() const override { return interaction->IsTotaliserEventTile(); }

 public:
  using Authored = Fields<WithFlickArrow<TileVisual3DBendy>>;
};

}  // namespace lumaro
