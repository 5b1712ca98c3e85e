#include "game/graphics/GraphicsFeature.h"

#include "game/config/Config.h"
#include "game/graphics/Scaling.h"
#include "game/graphics/VantorFeatureScaling.h"

namespace lumaro {

void GraphicsFeature::BindApp(DiContainer& app) {
  app.Bind<VantorFeatureScaling>();
  app.Bind<ScalingConfigHandle>().FromInstance(Config::Handles().ScalingConfigHandle);
  app.Bind<Scaling>();
}

}  // namespace lumaro
