#pragma once
#include "game/rhythmgame/play/IInteractionListener.h"

namespace lumaro {

// The notes that are on the screen, in the order of their coming. Only these are offered touches.
class VisibleInteractions final : public Object, public IVisibleInteractionHandler {
 public:
  const std::vector<Ref<Interaction>>& All() const { return visibleInteractions; }
  void Reset(int mostNotes);
  void AllowHandledInteractionsToComplete() const;  // their animations, though the song stands still

  void InteractionVisibleStart(Interaction& note) override;
  void InteractionVisibleEnd(Interaction& note) override;

 private:
  std::vector<Ref<Interaction>> visibleInteractions;
};

}  // namespace lumaro
