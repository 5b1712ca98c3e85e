#pragma once
#include "core/injection/DiContainer.h"

namespace lumaro {

// Simulates a help centre on platforms that have none. The player gets one new answer. The help centre's pages
// cannot be seen. The back key closes them, and so does "QA/Support/Close page" in the console's menu.
struct SupportDeskFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
