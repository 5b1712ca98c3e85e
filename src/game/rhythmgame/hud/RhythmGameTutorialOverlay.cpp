#include "game/rhythmgame/hud/RhythmGameTutorialOverlay.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/hud/HookCustomActions.h"
#include "game/rhythmgame/play/RhythmGameAsset.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "game/text/SwayText.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void RhythmGameTutorialOverlay::OnStarted() {
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/true);
  eventBus->AddListener<GameControllerStateChangedEvent>(this, &RhythmGameTutorialOverlay::OnStateChanged);
  if (shade) shade->SetAlpha(0);
  HideTextInstructions();
}

void RhythmGameTutorialOverlay::OnDestroyed() {
  GameOverlayAnimAction::GameDestroyed();
  if (rhythmGameDataChangeNotifier) rhythmGameDataChangeNotifier->RemoveChangeListener(this);
  if (eventBus)
    eventBus->RemoveListener<GameControllerStateChangedEvent>(this, &RhythmGameTutorialOverlay::OnStateChanged);
}

// ---- Shade

int RhythmGameTutorialOverlay::Show(bool useFastShow) {
  if (tokens.empty()) fast = useFastShow;
  tokens.push_back(++lastToken);
  return lastToken;
}

void RhythmGameTutorialOverlay::Hide(int token) { std::erase(tokens, token); }

void RhythmGameTutorialOverlay::OnStateChanged(const GameControllerStateChangedEvent& event) {
  if (event.NewState != GameController::StateType::Results) return;
  tokens.clear();
  HideTextInstructions();
}

// Whoever shows and hides it within a frame leaves no trace.
void RhythmGameTutorialOverlay::OnUpdate() {
  if (std::exchange(shown, IsOverlayVisible()) == shown) return;
  const config::AudioTemplate& sounds = *gameConfig->Audio;
  if (shown) Post(fast ? sounds.FtueGameplayOverlayShowFast() : sounds.FtueGameplayOverlayShowSlow());
  else Post(fast ? sounds.FtueGameplayOverlayHideFast() : sounds.FtueGameplayOverlayHideSlow());
  if (shade) FadeTo(*shade, shown ? 1 : 0, fast ? 0.15f : 0.5f);
}

void RhythmGameTutorialOverlay::Post(noxaudio::AudioTrigger* sound) {
  if (sound) eventBus->Fire(PostAudioTrigger{sound});
}

// The shade ends on the screen where the track's touchable part begins.
void RhythmGameTutorialOverlay::RhythmGameDataChanged(
    TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance*) {
  const Ref<Camera>& camera = rhythmGameAsset->InteractionCamera();
  if (!edge || !track || !lanes || !camera) return;
  Vec3 point = camera->WorldToScreenPoint(
      track->CalculatePositionAndOrientOnSpline(lanes->SplineProgressForOverlayEnd).position);
  edge->SetAnchorMin({0, std::clamp(point.y / static_cast<float>(camera->PixelHeight()), 0.f, 1.f)});
}

// ---- Words

void RhythmGameTutorialOverlay::ShowTextInstruction(TextInstruction text, bool) {
  constexpr std::string_view kTexts[] = {
      "gameplay-ftue-overlay-wait",
      "5",
      "4",
      "3",
      "2",
      "1",
      "gameplay-ftue-overlay-tapnow",
      "gameplay-ftue-overlay-instructionsperfectzone",
      ""};
  ShowGenericTextInstruction(kTexts[static_cast<int>(text)], true);
}

void RhythmGameTutorialOverlay::ShowGenericTextInstruction(std::string_view textLoc, bool) {
  if (!instruction) return;
  instruction->SetLoc(textLoc);
  instruction->Owner()->SetActive(true);
}

void RhythmGameTutorialOverlay::HideTextInstructions() {
  if (instruction) instruction->Owner()->SetActive(false);
}

}  // namespace lumaro
