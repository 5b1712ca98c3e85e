#include "game/ui/shapes/ShapesFeature.h"

#include "game/ui/shapes/CircleCore.h"
#include "game/ui/shapes/EqualizerCore.h"
#include "game/ui/shapes/GradientCore.h"

namespace lumaro {

void ShapesFeature::RegisterTypes() {
  RegisterComponents<FlowImage, GradientCore, GradientCircleCore, CircleCore>();
  RegisterComponents<AudioEqualizerCore>();
}

}  // namespace lumaro
