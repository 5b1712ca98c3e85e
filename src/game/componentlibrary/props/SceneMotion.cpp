/*
 * Moves, turns, scales or removes objects a little in each frame. Most of the components scale
 * their step by the length of the frame, so their speed does not depend on the frame rate.
 * BobMotion instead computes its height from the clock, and MarkAsPermanent acts once, on
 * creation.
 */
#include "game/componentlibrary/props/SceneMotion.h"

#include <numbers>

#include "engine/assets/SceneManager.h"
#include "engine/input/Fingers.h"

namespace lumaro {

static float SecondsOfFrame() { return FrameClock::Current().DeltaTime(); }

void BobMotion::OnStarted() { StartPos = IsLocal ? Placement()->LocalPosition() : Placement()->Position(); }

void BobMotion::OnUpdate() {
  if (Speed <= 0) return;
  // The remainder is taken in double, so the motion stays smooth when the clock has run for long.
  // With Speed 2 at time 4.5, the remainder 0.5 gives a quarter turn, where the sine is 1 and the
  // object is at its highest.
  const double turns = std::fmod(FrameClock::Current().Time(), static_cast<double>(Speed)) / Speed;
  // Reads the place anew so that only y is overwritten and other code can still move the object
  // along x and z.
  Vec3 place = IsLocal ? Placement()->LocalPosition() : Placement()->Position();
  place.y = StartPos.y + Height * static_cast<float>(std::sin(2 * std::numbers::pi * turns));
  if (IsLocal) Placement()->SetLocalPosition(place);
  else Placement()->SetPosition(place);
}

void ConstantRotator::OnUpdate() {
  const bool isLocal = RotationSpace == MotionSpace::Local;
  const Vec3 step = RotationSpeed * SecondsOfFrame();
  switch (RotationType) {
    case MotionType::Rotation: {
      const Quat turn = Quat::Euler(step), now = Placement()->Rotation();
      // Multiplying on the right turns about the object's own axes, on the left about the world's.
      return Placement()->SetRotation(isLocal ? now * turn : turn * now);
    }
    case MotionType::BackAndForth: {
      // Holds an angle in radians for each axis rather than seconds, so a RotationSpeed of 1 needs
      // about 6.28 seconds for a full swing.
      m_time = m_time + step;
      const Vec3 swing{std::sin(m_time.x), std::sin(m_time.y), std::sin(m_time.z)};
      const Quat turned = Quat::Euler(m_initial_Rotation + swing * RotationRange);
      return isLocal ? Placement()->SetLocalRotation(turned) : Placement()->SetRotation(turned);
    }
    case MotionType::Translation: return;
  }
}

void InputRotator::OnUpdate() {
  const float seconds = SecondsOfFrame();
  Placement()->SetRotation(Placement()->Rotation() * Quat::Euler({0, momentum * seconds, 0}));
  // The limit of 0 keeps a very long frame from reversing the turn.
  momentum *= std::max(0.0f, 1 - MomentumLoss * seconds);
  const bool isDown = PrimaryPointer::IsDown(), wasDown = std::exchange(mouseWasDown, isDown);
  if (!isDown) return;
  const float now = PrimaryPointer::Position().x, before = std::exchange(lastMousePos, now);
  // The first frame of a touch is skipped because lastMousePos is still from the previous touch.
  // Ten pixels in 0.02 seconds at Sensitivity 1 give 500 degrees a second, which are applied from
  // the next frame on.
  if (wasDown && seconds > 0) momentum = (now - before) / seconds * Sensitivity;
}

void ScaleAnimator::OnUpdate() {
  const Vec3 now = Placement()->LocalScale(), way = scaleTo - now;
  const float step = Speed * SecondsOfFrame();
  // Jumping to the target when it is within one step prevents overshooting, and also keeps a zero
  // vector from being normalised once the target is reached.
  Placement()->SetLocalScale(way.Length() <= step ? scaleTo : now + Normalized(way) * step);
}

void DestroyAfterSeconds::OnUpdate() {
  Seconds -= SecondsOfFrame();
  if (Seconds <= 0) Destroy(Owner());
}

void MarkAsPermanent::OnCreated() { KeepAcrossSceneLoads(*Owner()); }

}  // namespace lumaro
