#pragma once
#include "core/injection/DiContainer.h"

namespace lumaro {

// Where the platform has no help centre, a scripted one takes its place: it has a new answer for the player, and its
// pages show nothing until "QA/Support/Close page" in the console's menu closes them.
struct SupportDeskFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
