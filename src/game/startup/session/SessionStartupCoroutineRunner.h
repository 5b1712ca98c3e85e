#pragma once
#include "game/app/contexts/CoroutineRunners.h"

namespace lumaro {

// Runs the start of a session. It belongs to the app's context, so that a restart can stop one start and begin another.
class SessionStartupCoroutineRunner final : public ComponentCoroutineRunner<ICoroutineRunner> {};

}  // namespace lumaro
