#include "game/frontend/rewards/boxes/opening/OpeningTempo.h"

#include "core/time/FrameClock.h"
#include "game/ui/input/AnyTouch.h"
#include "game/ui/input/InteractionLock.h"

namespace lumaro {

static constexpr float kHurried = 4;

Tween OpeningTempo::Run(Tween tween) {
  std::erase_if(running, [](const Tween& each) { return !each.IsAlive(); });
  tween.SetTimeScale(speed);
  running.push_back(tween);
  return tween;
}

Task<> OpeningTempo::Pause(float seconds) {
  for (; seconds > 0; seconds -= FrameClock::Current().DeltaTime() * speed) co_await NextFrame();
}

Task<> OpeningTempo::WaitForPlayer(Completion<> answer) {
  waitsForPlayer = true;
  LiftedInteractionLock lifted(interactionLocker);
  co_await answer;
  lifted.End();
  SetSpeed(1);
  co_await NextFrame();  // ignores the touch that completed the answer
  waitsForPlayer = false;
}

void OpeningTempo::SetSkipEnabled(bool enabled) {
  skipEnabled = enabled;
  if (!enabled) SetSpeed(1);
}

void OpeningTempo::OnUpdate() {
  if (skipEnabled && !waitsForPlayer && AnyTouch::WentDown()) SetSpeed(kHurried);
}

void OpeningTempo::OnDisabled() {
  for (Tween& tween : std::exchange(running, {})) tween.Kill();
  speed = 1;
  skipEnabled = true;
}

void OpeningTempo::SetSpeed(float factor) {
  speed = factor;
  for (Tween& tween : running) tween.SetTimeScale(speed);
}

}  // namespace lumaro
