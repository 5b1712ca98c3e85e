#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Friends, leaderboards and the feed of the server. SocialFeature contains their screens.
struct SocialServicesFeature {
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
