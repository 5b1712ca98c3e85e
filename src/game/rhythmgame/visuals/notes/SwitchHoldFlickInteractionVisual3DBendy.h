#pragma once
#include "game/rhythmgame/visuals/notes/SwitchHoldInteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/WithFlickArrow.h"

namespace lumaro {

// A switch hold with an arrow at its end.
class SwitchHoldFlickInteractionVisual3DBendy final : public WithFlickArrow<SwitchHoldInteractionVisual3DBendy> {
  using Base = WithFlickArrow<SwitchHoldInteractionVisual3DBendy>;

 public:
  void DoAllocations() override;
  void OnHold(double songTime, double timeOffsetFromSongTimeOfTouch) override;
  void OnHit(double songTime) override;

 protected:
  void ShapeMeshes(const InteractionVisualSizeInformation& size) override;
  void ShowAsPainted() override;
  void PaintOver(Color color, float howMuch) override;
  void ShowWithAlpha(float alpha) override;

 private:
  Ref<RhythmGameMeshElement> flickMesh;

 public:
  using Authored = Fields<Base, &SwitchHoldFlickInteractionVisual3DBendy::flickMesh>;
};

}  // namespace lumaro
