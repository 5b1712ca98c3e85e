#pragma once
#include "game/rhythmgame/visuals/notes/BaseHoldVisual3DBendy.h"

namespace lumaro {

// A held note. It fades out when the finger is lifted.
class HoldInteractionVisual3DBendy final : public BaseHoldVisual3DBendy {
 public:
  void OnRelease(double songTime) override;
  double GetVisibleEndTime(double songTime) const override { return VisibleEndOfHold(songTime); }
  Vec3 GetCollectablePosition(double songTime) override { return PlaceAlongHold(songTime); }

 protected:
  bool HasEffects() const override;
  bool UsesCheckpointMesh() const override;
  bool HasOutline() const override;
  double TimeOfBodysEnd() const override;
  float PlaceOfStartOnMesh() const override { return 0.5f; }

 public:
  using Authored = Fields<BaseHoldVisual3DBendy>;
};

}  // namespace lumaro
