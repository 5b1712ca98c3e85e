#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Loads and shows video ads. AdOffersFeature contains the screens that offer them.
struct AdsFeature {
  static void BindApp(DiContainer& app);
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
};

}  // namespace lumaro
