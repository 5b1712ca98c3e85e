#include "game/frontend/rewards/boxes/opening/OpeningTempo.h"

#include "core/time/FrameClock.h"
#include "game/ui/input/AnyTouch.h"
#include "game/ui/input/InteractionLock.h"

namespace lumaro {

Tween OpeningTempo::Run(Tween tween) {
  std::erase_if(running, [](const Tween& each) { return !each.IsAlive(); });
  running.push_back(tween);
  return tween;
}

Task<> OpeningTempo::Pause(float seconds) {
  for (; seconds > 0 && !isSkipping; seconds -= FrameClock::Current().DeltaTime()) co_await NextFrame();
}

Task<> OpeningTempo::WaitForPlayer(Completion<> answer) {
  waitsForPlayer = true;
  LiftedInteractionLock lifted(interactionLocker);
  co_await answer;
  lifted.End();
  BeginStage();
  co_await NextFrame();  // ignores the touch that completed the answer
  waitsForPlayer = false;
}

void OpeningTempo::SetSkipEnabled(bool enabled) {
  skipEnabled = enabled;
  BeginStage();
}

void OpeningTempo::OnUpdate() {
  if (skipEnabled && !waitsForPlayer && AnyTouch::WentDown()) isSkipping = true;
  if (!isSkipping) return;
  for (Tween& tween : std::exchange(running, {})) tween.Complete(/*withCallbacks=*/true);
}

void OpeningTempo::OnDisabled() {
  for (Tween& tween : std::exchange(running, {})) tween.Kill();
  SetSkipEnabled(true);
}

}  // namespace lumaro
