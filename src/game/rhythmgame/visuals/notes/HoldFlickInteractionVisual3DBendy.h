#pragma once
#include "game/rhythmgame/visuals/notes/BaseHoldVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/FlickArrow.h"

namespace lumaro {

// A held note with an arrow at its end. The arrow gets closer to the finger while the player holds the note.
class HoldFlickInteractionVisual3DBendy final : public BaseHoldVisual3DBendy {
 public:
  void DoAllocations() override;
  void ActivateForInteraction(Interaction& note) override;
  void Tick(double songTime) override;
  void OnHold(double songTime, double timeOffsetFromSongTimeOfTouch) override;
  void SoftFail(double songTime) override;
  void OnHit(double songTime) override;
  void ReleaseAnimationsFromSongTime() override;

 protected:
  void ShapeMeshes(const InteractionVisualSizeInformation& size) override;
  void ShowLight(bool shown) override;
  void TintLight(Color color) override;
  bool HasOutline() const override;
  bool AnimationsEnded() const override { return arrow.HasFlownOff(); }
  bool TileTurnsIntoLight() const override { return true; }
  void ShowWithAlpha(float alpha) override;
  double TimeOfBodysEnd() const override;
  float PlaceOfStartOnMesh() const override { return activeBaseMesh->GetCenterProgressFractionOfFixedArea(1); }
  float LeastLengthAfterStart(float before) const override {
    return std::max(activeBaseMesh->NonStretchProgressBeforeFullSize(), before);
  }
  void BodyIsShorter(float by) override { arrow.MoveTo(std::max(DistanceOfFlick() - by, 0.0f)); }

 private:
  float DistanceOfFlick() const;  // from the start of the note while it is not held
  FlickArrow arrow;

 public:
  using Authored = Fields<BaseHoldVisual3DBendy, &HoldFlickInteractionVisual3DBendy::arrow>;
};

}  // namespace lumaro
