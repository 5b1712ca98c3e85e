/*
 * Passes an animation's eased value on to the intro notes, tutorial overlay or accuracy target,
 * and does nothing where that object is missing.
 */
#include "game/rhythmgame/play/HookCustomActions.h"

#include "game/rhythmgame/feedback/IRhythmGameHUD.h"

namespace lumaro {

void GameControllerAnimAction::PerformAction(float easedValue) {
  if (!songIntro) return;
  if (IntroTileAlpha) songIntro->SetIntroInteractionAlpha(easedValue);
  if (IntroTileFlash) songIntro->SetIntroInteractionFlash(IntroTileSpecifier, easedValue);
  if (AllowGameStart) songIntro->AllowGameStart();
}

void GameOverlayAnimAction::PerformAction(float) {
  if (std::exchange(actionCalled, true) || !rhythmGameTutorialOverlay) return;
  // All actions share this token, so one can hide what another has shown.
  std::optional<int>& token = *overlayToken;
  if (showOverlay && !token) {
    token = rhythmGameTutorialOverlay->Show(fastOverlay);
  } else if (!showOverlay && token) {
    rhythmGameTutorialOverlay->Hide(*token);
    token.reset();
  }
}

void AnimatePerfectZoneCustomAction::Setup(bool in) {
  animateIn = in;
  // Applies value 0 at once: share 0 when animating in, 1 when out.
  PrepareState();
}

void AnimatePerfectZoneCustomAction::PerformAction(float easedValue) {
  // An overshooting 1.1 counts as 1.
  const float share = std::clamp(easedValue, 0.0f, 1.0f);
  if (trackAccuracyTargetView) Show(*trackAccuracyTargetView, animateIn ? share : 1 - share);
}

}  // namespace lumaro
