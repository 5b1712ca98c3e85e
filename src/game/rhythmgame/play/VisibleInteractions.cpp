#include "game/rhythmgame/play/VisibleInteractions.h"

#include "game/rhythmgame/notes/Interaction.h"

namespace lumaro {

void VisibleInteractions::Reset(int mostNotes) {
  visibleInteractions.clear();
  visibleInteractions.reserve(mostNotes);
}

void VisibleInteractions::AllowHandledInteractionsToComplete() const {
  for (const Ref<Interaction>& note : visibleInteractions) note->AllowVisualToComplete();
}

void VisibleInteractions::InteractionVisibleStart(Interaction& note) { visibleInteractions.push_back(&note); }

void VisibleInteractions::InteractionVisibleEnd(Interaction& note) {
  auto found = std::ranges::find(visibleInteractions, &note);
  if (found != visibleInteractions.end()) visibleInteractions.erase(found);
}

}  // namespace lumaro
