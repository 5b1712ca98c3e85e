#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The base class for additional effects of a note, for example a glow. It is a child of the note's visual, which calls
// these functions.
class InteractionVisualExtra : public Component {
 public:
  virtual void Initialise() = 0;  // called each time the note becomes visible
  virtual void DoHitAnimation() = 0;
  virtual void DoSoftFailAnimation() = 0;
  virtual void HighlightMissed() = 0;
  // The factor between the original size and the width of the lane.
  virtual void SetTransformScale(float transformScale) = 0;
  virtual void RefreshImmediately() = 0;
  virtual void SetInteractionEffectsProcessingEnabled(bool enabled) = 0;
  virtual void SetInteractionEffectsVisible(bool visible) = 0;
  using Authored = Fields<Component>;
};

}  // namespace lumaro
