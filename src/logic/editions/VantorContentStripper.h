#pragma once
#include "logic/RuleRecords.h"

namespace lumaro::logic {

// Removes everything from the content databases that one edition of the game does not use. So songs that the edition
// must not have never reach the players' devices. It lists the removed content on the standard output.
class VantorContentStripper {
 public:
  static constexpr const char* ENV_STRIPPING_ENABLED_FLAG_STR = "STRIPPING_ENABLED";
  static bool HasStrippingEnabledEnvironmentVariable();

  // Call it for every database of a root. The main configuration starts the work, and the other databases are ignored.
  void Process(DrovikDatabase& database);
  void Strip(DrovikRoot& root);
};

}  // namespace lumaro::logic
