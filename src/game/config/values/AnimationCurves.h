#pragma once
#include "engine/render/AnimationCurve.h"
#include "model/config/common.fwd.h"

namespace lumaro {

AnimationCurve ToCurve(const config::AnimationCurveTO& curve);  // converts a curve from the content

}  // namespace lumaro
