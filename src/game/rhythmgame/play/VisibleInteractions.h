#pragma once
#include "game/rhythmgame/notes/IInteractionListener.h"

namespace lumaro {

// The notes that are on the screen, in the order in which they appeared. Only these notes can be touched.
class VisibleInteractions final : public Object, public IVisibleInteractionHandler {
 public:
  const std::vector<Ref<Interaction>>& All() const { return visibleInteractions; }
  std::vector<Ref<Interaction>> Held() const;       // those that the player has begun and not finished
  void AllowHandledInteractionsToComplete() const;  // lets their animations finish while the song is stopped

  void InteractionVisibleStart(Interaction& note) override;
  void InteractionVisibleEnd(Interaction& note) override;

 private:
  std::vector<Ref<Interaction>> visibleInteractions;
};

}  // namespace lumaro
