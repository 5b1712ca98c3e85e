#pragma once
#include "core/tasks/TaskRunner.h"
#include "logic/Systems.h"

namespace lumaro {

struct FtueTriggerEvent;

// Explains the lights before the player's first song that has them, and waits until the player has read it. Call this
// before a loading screen opens, because it would cover the explanation.
Task<> ExplainLightsBefore(Ref<logic::GameSetup> song, Ref<Signal<FtueTriggerEvent>> tutorials);

}  // namespace lumaro
