#include "game/rhythmgame/play/SongIntro.h"

#include "engine/tween/Ease.h"
#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/InteractionVisual.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/IRhythmGameFlowListener.h"
#include "game/rhythmgame/play/WaitForInput.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "model/config/sounds.h"

namespace lumaro {

using StateType = GameController::StateType;
using GameBehaviour = logic::GameSetup::GameBehaviour;

static constexpr float kTimeWithoutIntro = 3, kPerfectZoneRises = 0.9f;  // seconds

bool SongIntro::ShowIntro() const {
  return introEnabled && gameSetup->Behaviour == GameBehaviour::Normal && screens->IntroHUD() &&
         !gameController->BeatmappingMode();
}

void SongIntro::StartStateTutorialPopups() {
  rhythmGameFlowListener->HandleGameIntro();
  for (const Ref<Interaction>& note : gameInteractionController->IntroInteractions()) {
    note->ReplaceInteractionListener(introInteractionListener);
    if (ShowIntro()) continue;
    note->Reset();     // after a restart, it can already be on the track, and a pause would start it again
    note->PassOver();  // otherwise this invisible note would take the first touch of the song
  }
  waitsForTutorials = ShowsTutorialsWithoutIntro();
  if (waitsForTutorials) coroutineRunner->StartCoroutine(ShowTutorialsOnly());
  if (!ShowIntro()) return;
  waitForInput->Require(gameInteractionController->IntroInteractions());
  coroutineRunner->StartCoroutine(ShowTutorialsAndIntro());
}

bool SongIntro::AreThereTutorialPopupsToShow() const {
  return ftueTriggers && ftueTriggers->HasAnyPopupsOrDialogEvents(FtueTriggerEventType::OnBeforeRhythmGameStarts);
}

// With a mouse, a song starts by itself. Its player still has to learn about new kinds of notes.
bool SongIntro::ShowsTutorialsWithoutIntro() const {
  return introEnabled && gameSetup->Behaviour == GameBehaviour::AutoStart && !gameController->BeatmappingMode() &&
         AreThereTutorialPopupsToShow();
}

Task<bool> SongIntro::ShowTutorials() {
  co_await Wait(AreThereTutorialPopupsToShow() ? 1.f : 0.f);  // shows the track for a moment before the popups
  FtueTriggerEvent before(FtueTriggerEventType::OnBeforeRhythmGameStarts, /*requiresOutputResult=*/true);
  if (ftueTrigger) ftueTrigger->Dispatch(before);
  if (!before.ResultOutput->ActionRan) co_return false;
  co_await before.ResultOutput->ActionCoroutine();
  co_return true;
}

Task<> SongIntro::ShowTutorialsOnly() {
  co_await ShowTutorials();
  waitsForTutorials = false;
}

Task<> SongIntro::ShowTutorialsAndIntro() {
  const bool hadPopups = co_await ShowTutorials();
  IRhythmGameIntroHUD* hud = screens->IntroHUD();
  if (!hud || gameController->CurrentState() != StateType::TutorialPopups) co_return;
  float delay = hadPopups ? 0 : 0.5f;
  gameController->SetState(StateType::SongIntro);  // comes first, because it forbids the start until the HUD allows it
  if (!hud->CanEnter()) {
    hud->AnimateSongIntro(delay);
    co_return;
  }
  hud->Enter({this, [this, delay] {
                if (auto* entered = screens->IntroHUD()) entered->AnimateSongIntro(delay);
              }});
}

void SongIntro::StartStateSongIntro() {
  leftThumbDown = rightThumbDown = false;
  leftNoteLit = rightNoteLit = false;
  if (IRhythmGameIntroHUD* hud = screens->IntroHUD()) hud->SetThumbs(/*leftDown=*/false, /*rightDown=*/false);
  introAnimationCanSkip = false;
}

void SongIntro::TickSongIntro(double songTime, float timeInState) {
  if (!ShowIntro()) {
    if (timeInState <= kTimeWithoutIntro) return;
    EndIntroAndStartGamePlay();
    if (gameSetup->Behaviour == GameBehaviour::StartAndAutoComplete)
      gameInteractionData->OverrideInteractionGradingType(GameInteractionData::InteractionGradingType::AllFlawless);
    return;
  }
  bool leftHeld = false, rightHeld = false;
  for (const Ref<Interaction>& note : waitForInput->InteractionsRequiringInput()) {
    const bool isLeft = note->Info().FirstLaneIndex() == 0;
    const bool isHeld = waitForInput->IsHeld(*note);
    bool& isLit = isLeft ? leftNoteLit : rightNoteLit;
    (isLeft ? leftHeld : rightHeld) |= isHeld;
    // A released note goes out once. After that, the intro's animation may light it.
    if ((isHeld || isLit) && note->HasVisual()) note->Visual()->SetForceFlash(isHeld ? 1 : 0);
    isLit = isHeld;
  }
  IRhythmGameIntroHUD& hud = *screens->IntroHUD();
  bool animating = hud.IsAnimatingSongIntro();
  if (!animating) PlayThumbSounds(leftHeld, rightHeld);
  leftThumbDown = leftHeld;
  rightThumbDown = rightHeld;
  hud.SetThumbs(leftHeld, rightHeld);
  if (animating || !waitForInput->AllHeld() || !introAnimationCanSkip || hud.IsAnimatingOutToGameplay()) return;
  for (const Ref<Interaction>& note : waitForInput->InteractionsRequiringInput())
    if (note->HasVisual()) note->Visual()->SetForceFlash(0);
  waitForInput->PlayHeldNotes(songTime);
  EndIntroAndStartGamePlay();
}

void SongIntro::PlayThumbSounds(bool leftHeld, bool rightHeld) {
  const config::AudioTemplate& sounds = *gameConfig->Audio;
  if (noxAudio && leftHeld != leftThumbDown)
    noxAudio->PostEvent(leftHeld ? sounds.GameplayIntroLeftThumbDown() : sounds.GameplayIntroLeftThumbUp());
  if (noxAudio && rightHeld != rightThumbDown)
    noxAudio->PostEvent(rightHeld ? sounds.GameplayIntroRightThumbDown() : sounds.GameplayIntroRightThumbUp());
}

void SongIntro::EndIntroAndStartGamePlay() {
  if (noxAudio) noxAudio->PostEvent(gameConfig->Audio->GameplayIntroInteractionComplete());
  StartGamePlay();
}

void SongIntro::StartGamePlay() {
  SetPerfectZoneProgress(1);
  waitForInput->Clear();
  if (IRhythmGameIntroHUD* hud = screens->IntroHUD(); hud && !hud->CanEnter()) hud->Close();
  gameController->SetState(StateType::WaitingForStart);
}

void SongIntro::EndIntroWithInteractionsPressed() {
  waitForInput->PlayAllNotes(gameController->SongTime());
  EndIntroAndStartGamePlay();
}

// ---- The perfect zone. Its background appears first, then its edges and line.

void SongIntro::RaisePerfectZone() {
  SetPerfectZoneProgress(perfectZoneProgress + FrameClock::Current().DeltaTime() / kPerfectZoneRises);
}

void SongIntro::SetPerfectZoneProgress(float progress) {
  perfectZoneProgress = std::min(progress, 1.0f);
  targetView->SetPerfectZoneIndentLerpValue(Evaluate(EaseKind::OutQuart, perfectZoneProgress, 1));
  targetView->SetPerfectZoneLerpValue(Evaluate(EaseKind::OutCubic, perfectZoneProgress, 1));
}

// ---- The two notes of the intro

void SongIntro::TickIntroInteractionVisuals(double songTime) {
  for (const Ref<Interaction>& note : gameInteractionController->IntroInteractions()) {
    bool hadVisual = note->HasVisual();
    note->TickVisual(songTime);
    if (!hadVisual && note->HasVisual()) note->Visual()->SetForceAlpha(0);  // the animation makes it visible later
  }
}

bool SongIntro::InStateForIntroInteractions() const {
  return gameController->CurrentState() == StateType::TutorialPopups ||
         gameController->CurrentState() == StateType::SongIntro;
}

void SongIntro::SetIntroInteractionAlpha(float value) {
  if (!InStateForIntroInteractions()) return;
  for (const Ref<Interaction>& note : gameInteractionController->IntroInteractions())
    if (note->HasVisual()) note->Visual()->SetForceAlpha(value);
}

void SongIntro::SetIntroInteractionFlash(IntroInteractionSpecifier which, float value) {
  if (!InStateForIntroInteractions()) return;
  const auto& notes = gameInteractionController->IntroInteractions();
  for (std::size_t i = 0; i < notes.size(); ++i)
    if ((which == IntroInteractionSpecifier::ALL || static_cast<std::size_t>(which) == i + 1) && notes[i]->HasVisual())
      notes[i]->Visual()->SetForceFlash(value);
}

}  // namespace lumaro
