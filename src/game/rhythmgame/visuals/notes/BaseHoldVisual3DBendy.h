#pragma once
#include "game/rhythmgame/visuals/notes/TileVisual3DBendy.h"

namespace lumaro {

// A tile with a body as long as it is to be held. Held, the tile stays under the finger and draws the body in.
class BaseHoldVisual3DBendy : public TileVisual3DBendy {
 public:
  void DoAllocations() override;
  void OnHold(double songTime, double timeOffsetFromSongTimeOfTouch) override;

 protected:
  void ShapeMeshes(const InteractionVisualSizeInformation& size) override;
  void UpdateVisual(double songTime) override;
  void ShowLight(bool shown) override;
  void TintLight(Color color) override;
  double GetVisualEndTime(double songTime) const override;

  virtual double TimeOfBodysEnd() const = 0;     // of the song
  virtual float PlaceOfStartOnMesh() const = 0;  // a share of the mesh as it was cut
  virtual void BodyIsShorter(float by) {}        // world units, than when nobody holds it
  // World units that stay after the start of a held note, which has `before` of them before it.
  virtual float LeastLengthAfterStart(float before) const { return activeBaseMesh->NonStretchProgressAfterFullSize(); }

 private:
  // of the tile and of the body; either may be missing
  Ref<RhythmGameMeshElement> horizontalHazeMesh, verticalHazeMesh;
  // lanes that the body's light is shorter at its ends
  float holdHazePerfectOffset = 0.2f, holdHazeEndOffset = 0.2f;
  double timeOffsetFromSongTimeOfTouch = 0;

 public:
  using Authored =
      Fields<TileVisual3DBendy, &BaseHoldVisual3DBendy::horizontalHazeMesh, &BaseHoldVisual3DBendy::verticalHazeMesh,
             &BaseHoldVisual3DBendy::holdHazePerfectOffset, &BaseHoldVisual3DBendy::holdHazeEndOffset>;
};

}  // namespace lumaro
