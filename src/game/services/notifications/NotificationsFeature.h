#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Notifications of the operating system.
struct NotificationsFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
