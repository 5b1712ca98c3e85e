#pragma once
#include "game/rhythmgame/Names.h"

namespace lumaro {

// Lends notes what is seen of them. A note without a visual can be played all the same.
class IInteractionVisualFactory {
 public:
  virtual ~IInteractionVisualFactory() = default;
  virtual InteractionVisual* GetInteractionVisual(Interaction& note) = 0;  // may be none
  virtual void ReturnInteractionVisual(InteractionVisual& visual) = 0;
  virtual void UpdateVisualChangesForInteractions(const std::vector<Ref<Interaction>>& notes) {}  // the notes are new ones
};

}  // namespace lumaro
