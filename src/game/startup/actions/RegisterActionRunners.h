#pragma once

namespace lumaro {

class ActionsSystem;

// Registers a runner for every kind of action that content can name.
void RegisterActionRunners(ActionsSystem& actions);

}  // namespace lumaro
