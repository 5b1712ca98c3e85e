#include "game/ui/motion/chain/MotionChainStep.h"

namespace lumaro {

void MotionChainStep::OnAuthored() {  // only the chain may play the animation
  if (!animSequencer) return;
  animSequencer->Settings.Caching = animSequencer->Settings.Creation =
      UIAnimSequencerSettings::CachingTriggers::WithActivation;
  animSequencer->Settings.Activation = UIAnimSequencerSettings::ActivationTriggers::Never;
}

Task<> MotionChainStep::Play(OptionalSkip skipSettings, float speed) {
  if (!animSequencer) co_return;
  isActive = true;
  speed *= playbackSpeed;
  if (skipSettings && !skipSettings->IsFastForward()) {
    animSequencer->TriggerFromEvent(playDirection, speed);
    Skip(skipSettings);
  } else if (skipSettings) {
    co_await animSequencer->PlayCoroutine(playDirection, speed * skipSettings->SkipSpeed);
  } else if (GetContinueMode() != ContinueMode::ContinueAfterTime) {
    co_await animSequencer->PlayCoroutine(playDirection, speed);
  } else {
    animSequencer->TriggerFromEvent(playDirection, speed);
    while (!DidContinueInputOccur()) co_await NextFrame();
  }
  isActive = false;
}

void MotionChainStep::Skip(OptionalSkip skipSettings) {
  if (std::exchange(isSkipped, true) || !animSequencer || !animSequencer->IsPlaying()) return;
  const SkipOverrideSettings skip = skipSettings.value_or(OwnSkip());
  if (skip.IsFastForward()) animSequencer->SpeedUp(skip.SkipSpeed);
  // The end of the animation in this direction.
  else if (animSequencer->IsPlayingBackwards()) animSequencer->SetPosition(0);
  else animSequencer->Skip();
}

Task<> WaitChainStep::Play(OptionalSkip skipSettings, float speed) {
  isActive = true;
  for (float waited = 0; waited < WaitDuration && !skipSettings && !isSkipped; waited += GetTimeDelta() * speed)
    co_await NextFrame();
  isActive = false;
}

}  // namespace lumaro
