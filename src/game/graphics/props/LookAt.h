#pragma once
#include <array>

#include "engine/scene/SceneObject.h"

namespace lumaro {

// Turns the head and the eyes of a character to what it looks at, over the pose that its animation has given it in this
// frame: at a limited speed, and no further than a neck allows.
class LookAt final : public Component {
 public:
  Ref<Transform> target;  // none: it looks where the animation looks
  float weight = 1;       // 0: as animated
  bool autoInitJoints = true;
  Ref<Transform> headJoint;
  std::array<Ref<Transform>, 2> eyeBalls;            // left, right
  float headSpeed = 250, eyeSpeed = 800;             // degrees a second; that of the head is divided by its influence
  float headInfluence = 0.25f;                       // how much of the way the head turns; the eyes do the rest
  Vec3 headLimit{30, 35, 10}, eyeLimit{10, 15, 10};  // degrees about each axis

  void InitJoints();  // below this object, by their names
  void LookAtCharacter(const SceneObject& character);
  void LookAtcamera();
  static float LimitCheck(float f, float limit);  // degrees, 0 to 360
  static Quat LimitVector(Quat q, Vec3 limits, Quat origin);

  void OnStarted() override;
  void OnLateUpdate() override;

 private:
  void AttachCamera();
  Quat PickRotationQ(const Transform& srcJoint) const;
  void TurnHead(float seconds);
  void TurnEyes(float seconds);

  struct Joint {
    Quat start;                   // within its parent, when it was found
    Quat animPose;                // in the world, as the rest
    std::optional<Quat> lastRot;  // before the weight; none in the first frame
  };
  Joint head;
  std::array<Joint, 2> eyes;
  std::string headName = "bn_head", leftEyeName = "bn_l_eye", rightEyeName = "bn_r_eye";
  Ref<Camera> mainCam;

 public:
  using Self = LookAt;
  using Authored =
      Fields<Component, &Self::target, &Self::weight, &Self::autoInitJoints, &Self::headJoint, &Self::headSpeed,
             &Self::eyeSpeed, &Self::headInfluence, &Self::headLimit, &Self::eyeLimit, &Self::headName,
             &Self::leftEyeName, &Self::rightEyeName>;
};

}  // namespace lumaro
