#pragma once
#include "game/graphics/VantorFeatureScaling.h"
#include "model/config/graphics.h"

namespace lumaro {

// Binds the features of a strong device: everything is on, and ribbons follow the finger.
inline void BindFullFeatureScaling(DiContainer& container) {
  const auto features = VantorFeatureScaling::CreateDefaultVantorScalingModule();
  features->switchHoldScaling = New<config::SwitchHoldScalingTemplate>();
  features->switchHoldScaling->basicSwitchHolds = false;
  container.Bind<VantorFeatureScaling>().FromInstanceInjected(New<VantorFeatureScaling>(features));
}

}  // namespace lumaro
