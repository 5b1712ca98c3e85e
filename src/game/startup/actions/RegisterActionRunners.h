#pragma once

namespace lumaro {

class ActionsSystem;

// Registers a runner for every kind of action in the content.
void RegisterActionRunners(ActionsSystem& actions);

}  // namespace lumaro
