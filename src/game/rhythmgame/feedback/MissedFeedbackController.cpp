#include "game/rhythmgame/feedback/MissedFeedbackController.h"

#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/NoteKind.h"
#include "logic/beatmaps/InteractionDataExtensions.h"

namespace lumaro {

static MissedFeedbackData Explain(const MissedFeedbackController::Interactions& missed, bool toNewPlayer) {
  if (missed.empty())
    return {{}, toNewPlayer ? "gameplay-ftue-overlay-instructionsperfectzone" : "gameplay-fail-generic-message"};
  const InteractionInfo& first = missed[0]->Info();
  const bool isMixed = std::ranges::any_of(
      missed, [&](const Ref<Interaction>& note) { return note->Info().InteractionType != first.InteractionType; });
  if (isMixed) return {{}, toNewPlayer ? "gameplay-fail-ftue-flick-message" : "gameplay-fail-mixed-message"};
  const NoteKind& kind = first.Kind();
  return {kind.hasFlick ? logic::GetFlickDirection(*first.Data) : FlickDirection(),
          toNewPlayer ? kind.missedTextForNewPlayers : kind.missedText};
}

MissedFeedbackData MissedFeedbackController::CreateMissedFeedbackData(const Interactions& missed) {
  return Explain(missed, /*toNewPlayer=*/false);
}
MissedFeedbackData MissedFeedbackController::CreateMissedFeedbackFTUEData(const Interactions& missed) {
  return Explain(missed, /*toNewPlayer=*/true);
}

}  // namespace lumaro
