#pragma once
#include <array>

#include "engine/scene/SceneObject.h"

namespace lumaro {

// Turns the head and the eyes of a character towards a target. The turn is added to the pose of the current animation.
// Its speed and its angle are limited.
class LookAt final : public Component {
 public:
  Ref<Transform> target;  // null: the character looks where the animation looks
  float weight = 1;       // 0: only the animation; 1: fully towards the target
  bool autoInitJoints = true;
  Ref<Transform> headJoint;
  std::array<Ref<Transform>, 2> eyeBalls;            // left, right
  float headSpeed = 250, eyeSpeed = 800;             // degrees a second; the head's speed is divided by headInfluence
  float headInfluence = 0.25f;                       // the head turns by this share of the way, the eyes by the rest
  Vec3 headLimit{30, 35, 10}, eyeLimit{10, 15, 10};  // degrees around each axis

  void InitJoints();  // finds the joints below this object by their names
  void LookAtCharacter(const SceneObject& character);
  void LookAtcamera();
  static float LimitCheck(float f, float limit);  // degrees from 0 to 360
  static Quat LimitVector(Quat q, Vec3 limits, Quat origin);

  void OnStarted() override;
  void OnLateUpdate() override;

 private:
  void AttachCamera();
  Quat PickRotationQ(const Transform& srcJoint) const;
  void TurnHead(float seconds);
  void TurnEyes(float seconds);

  struct Joint {
    Quat start;                   // the local rotation when InitJoints found the joint
    Quat animPose;                // the animation's rotation, in the world
    std::optional<Quat> lastRot;  // the turn without the weight; nullopt before the first frame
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
