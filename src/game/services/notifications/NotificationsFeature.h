#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The notifications that the operating system shows.
struct NotificationsFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
