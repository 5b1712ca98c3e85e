#include "game/rhythmgame/play/VisibleInteractions.h"

#include "game/rhythmgame/notes/Interaction.h"

namespace lumaro {

std::vector<Ref<Interaction>> VisibleInteractions::Held() const {
  std::vector<Ref<Interaction>> held = visibleInteractions;
  std::erase_if(held, [](const Ref<Interaction>& note) { return !note->IsBeingHandled() || note->LogicComplete(); });
  return held;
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
