#pragma once
#include "game/app/contexts/Feature.h"

namespace lumaro {

// The News tab, the story dialog, and the news on the home screen.
struct NewsScreensFeature {
  static void BindFrontend(DiContainer& frontend);
  static void RegisterTypes();
};

}  // namespace lumaro
