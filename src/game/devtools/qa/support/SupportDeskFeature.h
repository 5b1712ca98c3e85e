#pragma once
#include "core/injection/DiContainer.h"

namespace lumaro {

// Simulates a help centre on platforms that have none. The player gets one new answer. The help centre's pages are
// empty; "QA/Support/Close page" in the console's menu closes them.
struct SupportDeskFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
