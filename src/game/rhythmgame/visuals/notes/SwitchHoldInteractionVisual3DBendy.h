#pragma once
#include "game/rhythmgame/visuals/notes/InteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineVisualElement.h"

namespace lumaro {

// A switch hold. It is drawn as a ribbon that changes lanes.
class SwitchHoldInteractionVisual3DBendy : public InteractionVisual3DBendy {
 public:
  void OnHold(double songTime, double timeOffsetFromSongTimeOfTouch) override;
  void OnRelease(double songTime) override;
  void SetForceFlash(float flash) override { PaintRibbon({}, flash); }
  double GetVisibleEndTime(double songTime) const override { return VisibleEndOfHold(songTime); }
  Vec3 GetCollectablePosition(double songTime) override { return PlaceAlongHold(songTime); }

 protected:
  void ShapeMeshes(const InteractionVisualSizeInformation& size) override;
  void UpdateVisual(double songTime) override;
  void ShowAsPainted() override;
  void PaintOver(Color color, float howMuch) override { PaintRibbon(color, howMuch); }
  void ShowWithAlpha(float alpha) override { splineVisualElement->SetAlpha(alpha); }
  float HeightOfBody() const override;
  void ShowLight(bool shown) override { splineVisualElement->SetHazeMeshEnabled(shown); }
  void TintLight(Color color) override { splineVisualElement->SetHazeColour(color); }
  bool HasEffects() const override;
  double GetVisualEndTime(double songTime) const override;

 private:
  void PaintRibbon(Color color, float howMuch);

  Ref<RhythmGameSplineVisualElement> splineVisualElement;
  bool tintCheckpoint = true;

 public:
  using Authored = Fields<InteractionVisual3DBendy, &SwitchHoldInteractionVisual3DBendy::splineVisualElement,
                          &SwitchHoldInteractionVisual3DBendy::tintCheckpoint>;
};

}  // namespace lumaro
