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

void RhythmGameMissedUI::Show(const Ref<SceneObject>& root, const Ref<SwayText>& text, std::string_view textLoc) {
  if (CanEnter()) Enter();
  if (text) text->SetLoc(textLoc);
  SetActiveIfExists(root, true);
}

void RhythmGameMissedUI::ShowInteractionsMissed(const std::vector<Ref<Interaction>>& missedInteractions) {
  ShowInteractionMissedText(MissedFeedbackController::CreateMissedFeedbackData(missedInteractions).TextLoc);
}
void RhythmGameMissedUI::ShowInteractionsLeftScreen(const std::vector<Ref<Interaction>>& missedInteractions) {
  ShowLeftScreenText(MissedFeedbackController::CreateMissedFeedbackData(missedInteractions).TextLoc);
}

}  // namespace lumaro
