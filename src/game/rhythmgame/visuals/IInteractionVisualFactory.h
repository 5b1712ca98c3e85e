#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class CollectableVisual3DBendy;

// Lends notes what is seen of them. A note without a visual can be played all the same.
class IInteractionVisualFactory {
 public:
  using Notes = std::vector<Ref<Interaction>>;
  virtual ~IInteractionVisualFactory() = default;

  // Behind the loading screen, when track and notes are there: first the templates, then what is made for single notes.
  virtual Task<> Initialise() { return {}; }
  virtual Task<> PrepareVisualsForInteractions(Notes notes) { return {}; }
  virtual void UpdateVisualChangesForInteractions(const Notes& notes) {}  // the notes are new ones

  virtual InteractionVisual* GetInteractionVisual(Interaction& note) = 0;  // may be none
  virtual void ReturnInteractionVisual(InteractionVisual& visual) = 0;
  virtual CollectableVisual3DBendy* GetInteractionStarVisual() { return nullptr; }  // may be none, both
  virtual CollectableVisual3DBendy* GetInteractionTotaliserEventVisual() { return nullptr; }
  virtual void ReturnInteractionStarVisual(CollectableVisual3DBendy& collectable) {}
};

}  // namespace lumaro
