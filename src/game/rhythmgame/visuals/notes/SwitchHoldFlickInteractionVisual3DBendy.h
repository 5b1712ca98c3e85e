#pragma once
#include "game/rhythmgame/visuals/notes/FlickArrow.h"
#include "game/rhythmgame/visuals/notes/SwitchHoldInteractionVisual3DBendy.h"

namespace lumaro {

// A switch hold with an arrow at its end.
class SwitchHoldFlickInteractionVisual3DBendy final : public SwitchHoldInteractionVisual3DBendy {
 public:
  void DoAllocations() override;
  void ActivateForInteraction(Interaction& note) override;
  void Tick(double songTime) override;
  void OnHold(double songTime, double timeOffsetFromSongTimeOfTouch) override;
  void OnHit(double songTime) override;
  void SoftFail(double songTime) override;
  void ReleaseAnimationsFromSongTime() override;

 protected:
  void ShapeMeshes(const InteractionVisualSizeInformation& size) override;
  void ShowAsPainted() override;
  void PaintOver(Color color, float howMuch) override;
  void ShowWithAlpha(float alpha) override;
  void ShowLight(bool shown) override;
  void TintLight(Color color) override;
  bool AnimationsEnded() const override { return arrow.HasFlownOff(); }

 private:
  Ref<RhythmGameMeshElement> flickMesh;
  FlickArrow arrow;

 public:
  using Authored = Fields<SwitchHoldInteractionVisual3DBendy, &SwitchHoldFlickInteractionVisual3DBendy::flickMesh,
                          &SwitchHoldFlickInteractionVisual3DBendy::arrow>;
};

}  // namespace lumaro
