#pragma once
#include <memory>

#include "game/app/events/ActionRequest.h"
#include "model/config/onboarding.h"

namespace lumaro {

using config::FtueTriggerEventType;

// "This is happening now", told by screens and flows all over the game. The first-time experience may act on it, and
// whoever asked for a result learns what it did:
//   FtueTriggerEvent event(FtueTriggerEventType::OnBeforeGotoMainMenu, /*requiresOutputResult=*/true);
//   trigger->Dispatch(event);
//   co_await event.ResultOutput->ActionCoroutine();
//   if (event.ResultOutput->ShouldCancelNormalFlow) co_return;
struct FtueTriggerEvent {
  struct Result {
    bool Found = false;
    Ref<ActionRequest> ActionRan;  // none when nothing had to be done
    bool ActionComplete = false;
    bool ShouldCancelNormalFlow = false;  // the player goes elsewhere
    TaskHandle ActionCoroutine() const { return ActionRan ? ActionRan->Output_Coroutine : TaskHandle(); }
  };

  explicit FtueTriggerEvent(FtueTriggerEventType type, bool requiresOutputResult = false)
      : FtueTriggerEvent(type, {}, requiresOutputResult) {}
  FtueTriggerEvent(FtueTriggerEventType type, std::string triggerId, bool requiresOutputResult = false)
      : EventType(type),
        TriggerId(std::move(triggerId)),
        ResultOutput(requiresOutputResult ? std::make_shared<Result>() : nullptr) {}

  FtueTriggerEventType EventType;
  std::string TriggerId;                 // of the element concerned; mostly none
  std::shared_ptr<Result> ResultOutput;  // none unless asked for; copies of the event share it
};

struct FtueStateInvalidatedEvent {};  // the player has come further: what was hidden from a newcomer may be due

}  // namespace lumaro
