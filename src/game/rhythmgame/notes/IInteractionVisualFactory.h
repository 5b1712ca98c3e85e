#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class CollectableVisual3DBendy;

// Provides the visuals of notes. A note without a visual works too.
class IInteractionVisualFactory {
 public:
  using Notes = std::vector<Ref<Interaction>>;
  virtual ~IInteractionVisualFactory() = default;

  // Both are called behind the loading screen, when the track and the notes exist. Initialise loads the templates.
  // PrepareVisualsForInteractions creates what individual notes need.
  virtual Task<> Initialise() { return {}; }
  virtual Task<> PrepareVisualsForInteractions(Notes notes) { return {}; }
  virtual void UpdateVisualChangesForInteractions(const Notes& notes) {}  // called when the notes were created again

  virtual InteractionVisual* GetInteractionVisual(Interaction& note) = 0;  // can return null
  virtual void ReturnInteractionVisual(InteractionVisual& visual) = 0;
  virtual CollectableVisual3DBendy* GetInteractionStarVisual() { return nullptr; }  // both can return null
  virtual CollectableVisual3DBendy* GetInteractionTotaliserEventVisual() { return nullptr; }
  virtual void ReturnInteractionStarVisual(CollectableVisual3DBendy& collectable) {}
};

}  // namespace lumaro
