#pragma once
#include "logic/RuleRecords.h"

namespace lumaro::logic {

// Leaves in a set of content databases what one edition of the game uses: songs that it may not have, and everything
// that only belongs to them, do not reach the players' devices. Tells on the standard output what it removes.
class VantorContentStripper {
 public:
  static constexpr const char* ENV_STRIPPING_ENABLED_FLAG_STR = "STRIPPING_ENABLED";
  static bool HasStrippingEnabledEnvironmentVariable();

  // May be called for every database of a root: the main configuration begins the work, the others are passed over.
  void Process(DrovikDatabase& database);
  void Strip(DrovikRoot& root);
};

}  // namespace lumaro::logic
