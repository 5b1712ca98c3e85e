#pragma once

namespace lumaro::logic {

class CommandsRegistry;

// Registers all commands, with one line for each.
struct VexorCommandsRegistrar {
  static void RegisterTo(CommandsRegistry& registry);
};

}  // namespace lumaro::logic
