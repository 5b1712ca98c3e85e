#pragma once
#include "game/rhythmgame/visuals/notes/TileVisual3DBendy.h"

namespace lumaro {

// The visual of held notes. It is as long as the note must be held. While the player holds it, its start stays under
// the finger and it gets shorter.
class BaseHoldVisual3DBendy : public TileVisual3DBendy {
 public:
  void DoAllocations() override;
  void ActivateForInteraction(Interaction& note) override;
  void OnHold(double songTime, double timeOffsetFromSongTimeOfTouch) override;

 protected:
  void ShapeMeshes(const InteractionVisualSizeInformation& size) override;
  void UpdateVisual(double songTime) override;
  void ShowLight(bool shown) override;
  void TintLight(Color color) override;
  double GetVisualEndTime(double songTime) const override;

  virtual double TimeOfBodysEnd() const = 0;     // in song time
  virtual float PlaceOfStartOnMesh() const = 0;  // as a share of the mesh's length
  virtual void BodyIsShorter(float by) {}        // by how many world units the body is shorter than at the start
  virtual bool TileTurnsIntoLight() const { return ShowsHitAnimation(); }  // while it is held; its outline always does
  // The minimum length after the start of a held note, in world units. "before" is the length before the start.
  virtual float LeastLengthAfterStart(float before) const { return activeBaseMesh->NonStretchProgressAfterFullSize(); }

 private:
  // For the tile and the body. Both can be null.
  Ref<RhythmGameMeshElement> horizontalHazeMesh, verticalHazeMesh;
  // By how much the glow of the body is shorter at its ends, in lane widths.
  float holdHazePerfectOffset = 0.2f, holdHazeEndOffset = 0.2f;
  double timeOffsetFromSongTimeOfTouch = 0;

 public:
  using Authored =
      Fields<TileVisual3DBendy, &BaseHoldVisual3DBendy::horizontalHazeMesh, &BaseHoldVisual3DBendy::verticalHazeMesh,
             &BaseHoldVisual3DBendy::holdHazePerfectOffset, &BaseHoldVisual3DBendy::holdHazeEndOffset>;
};

}  // namespace lumaro
