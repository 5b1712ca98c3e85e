#include "game/rhythmgame/hud/RhythmGameTutorialOverlay.h"

#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/hud/TrackSplineUIPositioner.h"
#include "game/rhythmgame/play/HookCustomActions.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void RhythmGameTutorialOverlay::OnStarted() {
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/true);
  eventBus->AddListener<GameControllerStateChangedEvent>(this, &RhythmGameTutorialOverlay::OnStateChanged);
}

void RhythmGameTutorialOverlay::OnDestroyed() { GameOverlayAnimAction::GameDestroyed(); }

// ---- Overlay

int RhythmGameTutorialOverlay::Show(bool useFastShow) {
  if (!transitionFastShow) transitionFastShow = useFastShow;
  tokens.push_back(++lastToken);
  return lastToken;
}

void RhythmGameTutorialOverlay::Hide(int token) { std::erase(tokens, token); }

void RhythmGameTutorialOverlay::OnStateChanged(const GameControllerStateChangedEvent& event) {
  using State = GameController::StateType;
  if (textInstructionsToggle) {
    // The pause menu is translucent, and the instructions would be visible behind it. While the song waits for a note,
    // the LessonPointer has the words, except in the lesson about early taps.
    const bool pointerHasTheWords =
        event.NewState == State::WaitingForInputOnInteractions &&
        !textInstructionsToggle->GetStateActive("Instructions_PerfectZone");
    textInstructionsToggle->Owner()->SetActive(event.NewState != State::Paused && !pointerHasTheWords);
  }
  if (event.NewState != State::Results) return;
  transitionFastShow = true;
  tokens.clear();
  HideTextInstructions();
}

// If the overlay is requested and released within one frame, it does not appear.
void RhythmGameTutorialOverlay::OnUpdate() {
  const bool isWanted = IsOverlayVisible();
  const bool isShown = stateToggle->GetStateActive("On") || stateToggle->GetStateActive("OnFast");
  if (isWanted == isShown) return;
  const bool fast = transitionFastShow.value_or(false) || (!isWanted && stateToggle->GetStateActive("OnFast"));
  const config::AudioTemplate& sounds = *gameConfig->Audio;
  if (isWanted) Post(fast ? sounds.FtueGameplayOverlayShowFast() : sounds.FtueGameplayOverlayShowSlow());
  else Post(fast ? sounds.FtueGameplayOverlayHideFast() : sounds.FtueGameplayOverlayHideSlow());
  stateToggle->SetStateActive(fast ? "OnFast" : "On", isWanted);
  if (!isWanted) transitionFastShow.reset();
}

void RhythmGameTutorialOverlay::Post(noxaudio::AudioTrigger* sound) {
  if (sound) eventBus->Fire(PostAudioTrigger{sound});
}

void RhythmGameTutorialOverlay::RhythmGameDataChanged(
    TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance*) {
  if (!track || !lanes || !overlayPositioner) return;
  overlayPositioner->CalculatePositions();
  UpdatePerfectBarPos();
}

void RhythmGameTutorialOverlay::UpdatePerfectBarPos() {
  if (overlayPositioner) overlayPositioner->UpdatePositions();
}

// ---- Instructions

void RhythmGameTutorialOverlay::ShowTextInstruction(TextInstruction text, bool hideAllOthers) {
  if (hideAllOthers) HideTextInstructions();
  if (textInstructionsToggle) textInstructionsToggle->SetStateActive(EnumName(text), true);
}

void RhythmGameTutorialOverlay::ShowGenericTextInstruction(std::string_view textLoc, bool hideAllOthers) {
  ShowTextInstruction(TextInstruction::GenericText, hideAllOthers);
  if (!textInstructionsToggle) return;
  genericText->SetLoc(textLoc);
  genericText->Owner()->SetActive(true);  // the widget hides a label without text
}

void RhythmGameTutorialOverlay::HideTextInstructions() {
  if (textInstructionsToggle) textInstructionsToggle->ShowOnly({});
}

}  // namespace lumaro
