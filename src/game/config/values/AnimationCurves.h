#pragma once
#include "engine/render/AnimationCurve.h"
#include "model/config.fwd.h"

namespace lumaro {

AnimationCurve ToCurve(const config::AnimationCurveTO& curve);  // as the configuration has it

}  // namespace lumaro
