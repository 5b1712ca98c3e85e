#pragma once
#include "game/rhythmgame/visuals/notes/BaseHoldVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/WithFlickArrow.h"

namespace lumaro {

// A held note with an arrow at its end. The arrow gets closer to the finger while the player holds the note.
class HoldFlickInteractionVisual3DBendy final : public WithFlickArrow<BaseHoldVisual3DBendy> {
 public:
  void OnHold(double songTime, double timeOffsetFromSongTimeOfTouch) override;
  void OnHit(double songTime) override;

 protected:
  void ShapeMeshes(const InteractionVisualSizeInformation& size) override;
  bool HasOutline() const override { return interaction->IsTotaliserEventTile(); }
  bool TileTurnsIntoLight() const override { return true; }
  double TimeOfBodysEnd() const override;
  float PlaceOfStartOnMesh() const override { return activeBaseMesh->GetCenterProgressFractionOfFixedArea(1); }
  float LeastLengthAfterStart(float before) const override {
    return std::max(activeBaseMesh->NonStretchProgressBeforeFullSize(), before);
  }
  void BodyIsShorter(float by) override { arrow.MoveTo(std::max(DistanceOfFlick() - by, 0.0f)); }

 public:
  using Authored = Fields<WithFlickArrow<BaseHoldVisual3DBendy>>;
};

}  // namespace lumaro
