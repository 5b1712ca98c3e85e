/*
 * Applies the settings of the owning step to what an action adds to the sequence. Tweens carry the
 * delay themselves, while callbacks get it added to their time.
 */
#include "game/ui/motion/UIAnimAction.h"

#include "engine/tween/Tweens.h"
#include "game/ui/motion/AnimSequencer.h"

namespace lumaro {

Tween& UIAnimAction::SetStepSettings(Tween& tween, const EaseSettings& ease) const {
  // A single run needs no loop setting.
  if (const int loops = Step().LoopSettings.FiniteCount(); loops > 1) tween.Loops(loops, Step().LoopSettings.LoopType);
  ease.ApplyTo(tween, Sequencer()->CustomCurveStore());
  return tween.Delay(Step().Delay);
}

Tween& UIAnimAction::SetStepSettings(Tween& tween, EaseKind ease) const {
  const LoopSettings& loops = Step().LoopSettings;
  if (loops.Enabled) tween.Loops(loops.LoopCount, loops.LoopType);
  return tween.Delay(Step().Delay).Ease(ease);
}

Tween UIAnimAction::Progress(const Callback<float>& update) const {
  return ValueTo(Func<float>([] { return 0.0f; }), update, 1, Step().Duration);
}

void UIAnimAction::InsertCallback(float time, Sequence& sequence, const Callback<>& action, CallbackKind kind) const {
  // With time 2 and a delay of 0.5, the callback is inserted at 2.5.
  sequence.InsertCallback(time + Step().Delay, action, kind);
}

}  // namespace lumaro
