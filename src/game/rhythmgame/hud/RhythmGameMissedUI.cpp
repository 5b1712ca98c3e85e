#include "game/rhythmgame/hud/RhythmGameMissedUI.h"

#include "game/app/GameObjectUtils.h"
#include "game/text/SwayText.h"

namespace lumaro {

void RhythmGameMissedUI::HideTexts() {
  SetActiveIfExists(interactionLeftScreenRoot, false);
  SetActiveIfExists(interactionFailedRoot, false);
}

void RhythmGameMissedUI::Reset() {
  HideTexts();
  if (CanClose()) Close();
}

void RhythmGameMissedUI::Show(const Ref<SceneObject>& root, const Ref<SwayText>& text,
                              const std::vector<Ref<Interaction>>& missedInteractions) {
  if (CanEnter()) Enter();
  if (text) text->SetLoc(MissedFeedbackController::CreateMissedFeedbackData(missedInteractions).TextLoc);
  SetActiveIfExists(root, true);
}

void RhythmGameMissedUI::ShowInteractionsMissed(const std::vector<Ref<Interaction>>& missedInteractions) {
  Show(interactionFailedRoot, interactionFailedText, missedInteractions);
}
void RhythmGameMissedUI::ShowInteractionsLeftScreen(const std::vector<Ref<Interaction>>& missedInteractions) {
  Show(interactionLeftScreenRoot, interactionLeftScreenText, missedInteractions);
}

}  // namespace lumaro
