#pragma once
#include "game/app/contexts/CoroutineRunners.h"

namespace lumaro {

// Runs the start of a session. It stands on the app's context, so that a restart can stop one start and begin another.
class SessionStartupCoroutineRunner final : public ComponentCoroutineRunner<ICoroutineRunner> {};

}  // namespace lumaro
