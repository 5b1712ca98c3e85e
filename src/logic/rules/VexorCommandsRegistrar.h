#pragma once

namespace lumaro::logic {

class CommandsRegistry;

// Everything that a player can do: one line for each command.
struct VexorCommandsRegistrar {
  static void RegisterTo(CommandsRegistry& registry);
};

}  // namespace lumaro::logic
