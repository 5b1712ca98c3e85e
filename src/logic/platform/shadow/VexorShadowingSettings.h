#pragma once
#include "core/callbacks/Callback.h"
#include "data/TypeInfo.h"

namespace lumaro::logic {

// How closely a developer watches the rules. Every kind costs at least a second run of each command.
struct VexorShadowingSettings {
  bool Enabled = true;
  bool LiveMirrorShadowing = true;        // a second profile follows the whole session
  bool LiveMirroring_BinaryDiff = true;   // and is compared after every command
  bool PerCommandShadowing = false;       // each command also runs with fresh systems, as on the server
  bool TestIfConfigsAreModified = false;  // no command may change a database of the content
  float TestIfConfigsAreModified_CooldownSeconds = 1;
  // Receives the report and the shadow's record. Without it a difference is logged as an error.
  Callback<std::string, Ptr<DrovikItem>> CustomFailureHandler = {};
  // How a difference is shown; see DrovikObjectDiffer.
  std::string CustomFailureFormat = "<color=red><b>{0}</b></color>";
  int JsonMaxDiffLength = 64;
  int JsonPrintPreLength = 64;
  int JsonPrintPostLength = 32;
};

}  // namespace lumaro::logic
