#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Friends, leaderboards and the feed as the server knows them. Their screens are in SocialFeature.
struct SocialServicesFeature {
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
