#pragma once
#include <memory>

#include "game/app/events/ActionRequest.h"
#include "model/config/onboarding.h"

namespace lumaro {

using config::FtueTriggerEventType;

// Reports that something is happening in the game, such as the opening of a screen. The first-time experience can then
// run actions. With requiresOutputResult, the sender can wait for these actions:
//   FtueTriggerEvent event(FtueTriggerEventType::OnBeforeGotoMainMenu, /*requiresOutputResult=*/true);
//   trigger->Dispatch(event);
//   co_await event.ResultOutput->ActionCoroutine();
//   if (event.ResultOutput->ShouldCancelNormalFlow) co_return;
struct FtueTriggerEvent {
  struct Result {
    bool Found = false;
    Ref<ActionRequest> ActionRan;  // null when there are no actions
    bool ActionComplete = false;
    bool ShouldCancelNormalFlow = false;  // true: the actions take the player to another place
    TaskHandle ActionCoroutine() const { return ActionRan ? ActionRan->Output_Coroutine : TaskHandle(); }
  };

  explicit FtueTriggerEvent(FtueTriggerEventType type, bool requiresOutputResult = false)
      : FtueTriggerEvent(type, {}, requiresOutputResult) {}
  FtueTriggerEvent(FtueTriggerEventType type, std::string triggerId, bool requiresOutputResult = false)
      : EventType(type),
        TriggerId(std::move(triggerId)),
        ResultOutput(requiresOutputResult ? std::make_shared<Result>() : nullptr) {}

  FtueTriggerEventType EventType;
  std::string TriggerId;                 // id of the UI element, usually empty
  std::shared_ptr<Result> ResultOutput;  // null without requiresOutputResult; copies of the event share it
};

struct FtueStateInvalidatedEvent {};  // the player has made progress, so hidden UI elements may have to be shown now

}  // namespace lumaro
