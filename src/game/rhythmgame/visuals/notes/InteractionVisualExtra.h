#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Something more to see on a note: a glow, or what a hit leaves behind. It lies below the note's visual, which calls
// it.
class InteractionVisualExtra : public Component {
 public:
  virtual void Initialise() = 0;  // each time its note comes on the screen
  virtual void DoHitAnimation() = 0;
  virtual void DoSoftFailAnimation() = 0;
  virtual void HighlightMissed() = 0;
  virtual void SetTransformScale(float transformScale) = 0;  // by which the note was made as wide as its lane
  virtual void RefreshImmediately() = 0;
  virtual void SetInteractionEffectsProcessingEnabled(bool enabled) = 0;
  virtual void SetInteractionEffectsVisible(bool visible) = 0;
  using Authored = Fields<Component>;
};

}  // namespace lumaro
