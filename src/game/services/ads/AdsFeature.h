#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// Video ads. The screens that offer them are in AdOffersFeature.
struct AdsFeature {
  static void BindSession(DiContainer& session);
  static void RegisterTypes();
};

}  // namespace lumaro
