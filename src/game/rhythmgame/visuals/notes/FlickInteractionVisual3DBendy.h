#pragma once
#include "game/rhythmgame/visuals/notes/FlickArrow.h"
#include "game/rhythmgame/visuals/notes/TileVisual3DBendy.h"

namespace lumaro {

// A tile with an arrow. After a touch, it glows, but continues to move until it is swiped.
class FlickInteractionVisual3DBendy final : public TileVisual3DBendy {
 public:
  void DoAllocations() override;
  void ActivateForInteraction(Interaction& note) override;
  void Tick(double songTime) override;
  void OnTouchDown(double songTime) override;
  void OnHit(double songTime) override;
  void SoftFail(double songTime) override;
  void ReleaseAnimationsFromSongTime() override;

 protected:
  void ShapeMeshes(const InteractionVisualSizeInformation& size) override;
  void ShowLight(bool shown) override { arrow.ShowLight(shown); }
  void TintLight(Color color) override { arrow.TintLight(color); }
  bool HasOutline() const override;
  bool AnimationsEnded() const override { return arrow.HasFlownOff(); }
  void ShowWithAlpha(float alpha) override;

 private:
  FlickArrow arrow;

 public:
  using Authored = Fields<TileVisual3DBendy, &FlickInteractionVisual3DBendy::arrow>;
};

}  // namespace lumaro
