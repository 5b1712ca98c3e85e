/*
 * Adds a limited turn towards a target to the pose that the head and the eyes have in the late
 * update. InitJoints finds the joints and stores their local rotations, from which the limits are
 * measured later. The head turns first, because the eyes measure their limits from the rotation
 * that it then has. The joints keep their last turn without the weight, and the next frame's step
 * starts from there.
 */
#include "game/componentlibrary/props/LookAt.h"

#include "core/math/Turns.h"
#include "game/componentlibrary/lighting/MainCamera.h"

namespace lumaro {

void LookAt::OnStarted() {
  if (autoInitJoints) InitJoints();
}

void LookAt::InitJoints() {
  eyeBalls = {};
  for (Transform* each : Owner()->GetComponentsInChildren<Transform>()) {
    if (each->Name() == headName) headJoint = each;
    if (each->Name() == leftEyeName) eyeBalls[0] = each;
    if (each->Name() == rightEyeName) eyeBalls[1] = each;
  }
  head = {};
  if (headJoint) head.start = headJoint->LocalRotation();
  for (std::size_t i = 0; i < eyes.size(); ++i) {
    eyes[i] = {};
    if (eyeBalls[i]) eyes[i].start = eyeBalls[i]->LocalRotation();
  }
}

// Searches for this component's own name of a left eye and takes the first match. Without a match
// the old target stays.
void LookAt::LookAtCharacter(const SceneObject& character) {
  for (Transform* each : character.GetComponentsInChildren<Transform>())
    if (each->Name() == leftEyeName) {
      target = each;
      return;
    }
}

void LookAt::AttachCamera() {
  if (Camera* found = PerspectiveMainCamera()) mainCam = found;
}

void LookAt::LookAtcamera() {
  if (!mainCam) AttachCamera();
  if (mainCam) target = mainCam->Placement();
}

Quat LookAt::PickRotationQ(const Transform& srcJoint) const {
  const Vec3 way = target->Position() - srcJoint.Position();
  // A target in the joint's own place gives no direction, so the joint's present rotation is used.
  return way.Length() > 0 ? Quat::LookRotation(way) : srcJoint.Rotation();
}

float LookAt::LimitCheck(float f, float limit) {
  // Angles run from 0 to 360, so a small negative turn is a large number. With a limit of 30, 350
  // stays and 300 becomes 330.
  if (f > 180 && f <= 360 - limit) f = 360 - limit;
  return f < 180 ? std::min(f, limit) : f;
}

Quat LookAt::LimitVector(Quat q, Vec3 limits, Quat origin) {
  const Vec3 angles = (q * origin.Inverse()).EulerAngles();
  return Quat::Euler({LimitCheck(angles.x, limits.x), LimitCheck(angles.y, limits.y), LimitCheck(angles.z, limits.z)}) *
         origin;
}

void LookAt::OnLateUpdate() {
  const float seconds = FrameClock::Current().DeltaTime();
  if (headJoint) TurnHead(seconds);
  TurnEyes(seconds);
}

void LookAt::TurnHead(float seconds) {
  head.animPose = headJoint->Rotation();
  const Quat wanted = target ? PickRotationQ(*headJoint) : head.animPose;
  // With the defaults this is 250 / 0.25 = 1000 degrees a second, or 10 in a frame of 0.01
  // seconds. The check avoids a division by zero.
  const float step = headInfluence > 0 ? headSpeed / headInfluence * seconds : 360;
  Quat turned = Lerp(head.animPose, wanted, headInfluence);
  turned = TurnTowards(head.lastRot.value_or(head.animPose), turned, step);
  if (target) turned = LimitVector(turned, headLimit, head.start * head.animPose);
  headJoint->SetRotation(Lerp(head.animPose, turned, weight));
  head.lastRot = turned;
}

void LookAt::TurnEyes(float seconds) {
  // Both poses are read before either eye is written.
  for (std::size_t i = 0; i < eyes.size(); ++i)
    if (eyeBalls[i]) eyes[i].animPose = eyeBalls[i]->Rotation();
  for (std::size_t i = 0; i < eyes.size(); ++i) {
    Joint& eye = eyes[i];
    if (!eyeBalls[i]) continue;
    const Quat wanted = target ? PickRotationQ(*eyeBalls[i]) * eye.start : eye.animPose;
    Quat turned = TurnTowards(eye.lastRot.value_or(eye.animPose), wanted, eyeSpeed * seconds);
    // Without a head joint, the limits are relative to the eye's own pose.
    const Quat ahead = headJoint ? eye.start * headJoint->Rotation() : eye.animPose;
    // With the defaults, the yaw may be 35 * 0.25 + 15 = 23.75 degrees away from `ahead`.
    if (target) turned = LimitVector(turned, headLimit * headInfluence + eyeLimit, ahead);
    eyeBalls[i]->SetRotation(Lerp(eye.animPose, turned, weight));
    eye.lastRot = turned;
  }
}

}  // namespace lumaro
