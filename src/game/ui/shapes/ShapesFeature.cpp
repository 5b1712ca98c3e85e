#include "game/ui/shapes/ShapesFeature.h"

#include "game/ui/shapes/BendCore.h"
#include "game/ui/shapes/CircleCore.h"
#include "game/ui/shapes/EqualizerCore.h"
#include "game/ui/shapes/GradientCore.h"
#include "game/ui/shapes/LineCore.h"
#include "game/ui/shapes/ProgressBarCore.h"
#include "game/ui/shapes/RectangleCores.h"
#include "game/ui/shapes/StarburstCore.h"
#include "game/ui/shapes/mutators/AnimatedExtension.h"
#include "game/ui/shapes/mutators/BlurExtension.h"
#include "game/ui/shapes/mutators/SpriteMeshRaycastFilter.h"
#include "game/ui/shapes/mutators/TintGroup.h"
#include "game/ui/shapes/mutators/WonkyExtension.h"

namespace lumaro {

void ShapesFeature::RegisterTypes() {
  RegisterComponents<FlowImage, GradientCore, GradientCircleCore, CircleCore, BendCore, StarburstCore, LineCore>();
  RegisterComponents<ProgressBarCore, PercentileCore, AudioEqualizerCore, FrameCore, ClipCore, ExtrusionCore,
                     SpotlightCore>();
  RegisterComponents<TintGroup, TintExtension, AnimatedExtension, BlurExtension, WonkyExtension,
                     SpriteMeshRaycastFilter>();
}

}  // namespace lumaro
