#pragma once
#include "core/callbacks/Callback.h"
#include "data/TypeInfo.h"

namespace lumaro::logic {

// How closely a developer watches the rules. Every kind costs at least a second run of each command.
struct VexorShadowingSettings {
  bool LiveMirrorShadowing = true;                        // a second profile follows the whole session
  bool LiveMirroring_BinaryDiff = true;                   // and is compared after every command
  bool PerCommandShadowing = false;                       // each command also runs with fresh systems, as on the server
  std::vector<const TypeInfo*> TestIfConfigsAreModified;  // databases: no command may change the content
  float TestIfConfigsAreModified_CooldownSeconds = 1;
  Callback<std::string> CustomFailureHandler = {};  // without it a difference is logged as an error
};

}  // namespace lumaro::logic
