#include "game/ui/motion/chain/GameChainSteps.h"

#include "game/app/events/FtueTriggerEvent.h"
#include "game/ui/input/InteractionLock.h"

namespace lumaro {

Task<> CoroutineChainStep::Play(OptionalSkip, float) {
  isActive = true;
  if (ActionCall) co_await ActionCall();
  isActive = false;
}

void CoroutineChainStep::Skip(OptionalSkip skipSettings) {
  if (SkipCallback) SkipCallback(skipSettings);
  GroupChainStep::Skip(skipSettings);
}

Task<> FtueTriggerChainStep::Play(OptionalSkip, float) {
  if (ftueTriggerable.empty() || !ftueTriggerDispatcher) co_return;
  isActive = true;
  FtueTriggerEvent trigger(FtueTriggerEventType::OnTriggerableEntered, ftueTriggerable, /*requiresOutputResult=*/true);
  ftueTriggerDispatcher->Dispatch(trigger);
  if (const TaskHandle action = trigger.ResultOutput->ActionCoroutine()) {
    const LiftedInteractionLock lifted(interactionLocker);
    co_await action;
  }
  isActive = false;
}

}  // namespace lumaro
