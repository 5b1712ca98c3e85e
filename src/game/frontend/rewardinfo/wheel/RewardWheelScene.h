#pragma once
#include "engine/scene/RectTransform.h"

namespace engine {
class Animation;
class AnimationClip;
}  // namespace engine

namespace lumaro {

class Image3DRender;
class RewardWheelSegment;
class RewardWheelSpinMonitor;

// The disc of a RewardWheel3D with its pointer, and the camera that sees them. It stands in the world, because the
// wheel shows it at an angle. Template: Managed/rewards/WheelScene.
class RewardWheelScene final : public Component {
 public:
  Ref<Image3DRender> image3DRender;
  Ref<RectTransform> rotationRoot;  // the part that turns
  // The first one is for prizes that can be won only once, and the next ones are for the repeatable tiers. Further
  // tiers use the last one.
  std::vector<Ref<RewardWheelSegment>> tieredSegmentPrefabs;
  Ref<RewardWheelSpinMonitor> spinMonitor;
  Ref<Animation> cameraAni;
  Ref<AnimationClip> cameraInClip, cameraOutClip;

  using Self = RewardWheelScene;
  using Authored = Fields<Component, &Self::image3DRender, &Self::rotationRoot, &Self::tieredSegmentPrefabs,
                          &Self::spinMonitor, &Self::cameraAni, &Self::cameraInClip, &Self::cameraOutClip>;
};

}  // namespace lumaro
