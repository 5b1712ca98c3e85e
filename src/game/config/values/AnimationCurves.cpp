/*
 * Copies a content curve into an engine curve, key by key and in the same order.
 */
#include "game/config/values/AnimationCurves.h"

#include "model/config/common.h"

namespace lumaro {

AnimationCurve ToCurve(const config::AnimationCurveTO& curve) {
  AnimationCurve made;
  // The cast checks nothing, so the content's numbers must match the values of WrapMode.
  made.preWrap = static_cast<WrapMode>(curve.preWrapMode);
  made.postWrap = static_cast<WrapMode>(curve.postWrapMode);
  for (const config::AnimationCurveKeyFrameTO& key : curve.keyFrames)
    made.keys.push_back({key.time, key.value, key.inTangent, key.outTangent});
  return made;
}

}  // namespace lumaro
