#pragma once
#include "core/callbacks/Callback.h"
#include "data/TypeInfo.h"

namespace lumaro::logic {

// Selects the checks of VexorShadower. Each one runs every command at least once more.
struct VexorShadowingSettings {
  bool Enabled = true;
  bool LiveMirrorShadowing = true;        // runs all commands of the session on a second profile
  bool LiveMirroring_BinaryDiff = true;   // compares the bytes of that profile after every command
  bool PerCommandShadowing = false;       // also runs each command with new systems, as the server does
  bool TestIfConfigsAreModified = false;  // checks that no command changes the content's databases
  float TestIfConfigsAreModified_CooldownSeconds = 1;
  // Receives the report and the shadow's record. By default, a difference is logged as an error.
  Callback<std::string, Ptr<DrovikItem>> CustomFailureHandler = {};
  // How a difference is highlighted; see DrovikObjectDiffer.
  std::string CustomFailureFormat = "<color=red><b>{0}</b></color>";
  int JsonMaxDiffLength = 64;
  int JsonPrintPreLength = 64;
  int JsonPrintPostLength = 32;
};

}  // namespace lumaro::logic
