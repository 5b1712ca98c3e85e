#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Components that move the objects of a scene.

class BobMotion final : public Component {  // moves its object up and down
 public:
  float Speed = 2;   // seconds for one movement; 0: no movement
  float Height = 1;  // units
  bool IsLocal = false;
  void OnStarted() override;
  void OnUpdate() override;

 private:
  Vec3 StartPos;

 public:
  using Self = BobMotion;
  using Authored = Fields<Component, &Self::StartPos, &Self::Speed, &Self::Height, &Self::IsLocal>;
};

class ConstantRotator final : public Component {
 public:
  enum class MotionType { Rotation, BackAndForth, Translation };  // Translation does nothing
  enum class MotionSpace { Global, Local };
  Vec3 RotationSpeed;  // degrees a second; for BackAndForth: radians a second
  Vec3 RotationRange;  // degrees to each side
  MotionType RotationType{};
  MotionSpace RotationSpace{};
  void OnCreated() override { m_initial_Rotation = Placement()->Rotation().EulerAngles(); }
  void OnUpdate() override;

 private:
  Vec3 m_time, m_initial_Rotation;

 public:
  using Self = ConstantRotator;
  using Authored =
      Fields<Component, &Self::RotationSpeed, &Self::RotationRange, &Self::RotationType, &Self::RotationSpace>;
};

// The player turns the object with a finger; it keeps turning for a while after the finger is lifted.
class InputRotator final : public Component {
 public:
  float Sensitivity = 1;      // degrees for each pixel
  float MomentumLoss = 0.1f;  // share of the momentum that is lost in a second
  bool IsRotating() const { return std::abs(momentum) > 0.05f; }
  void OnUpdate() override;

 private:
  float momentum = 0;  // degrees a second
  float lastMousePos = 0;
  bool mouseWasDown = false;

 public:
  using Authored = Fields<Component, &InputRotator::Sensitivity, &InputRotator::MomentumLoss>;
};

class ScaleAnimator final : public Component {  // changes the size of its object once
 public:
  float Speed = 2;  // units of scale a second
  Vec3 scaleFrom, scaleTo{1, 1, 1};
  void OnStarted() override { Placement()->SetLocalScale(scaleFrom); }
  void OnUpdate() override;
  using Authored = Fields<Component, &ScaleAnimator::Speed, &ScaleAnimator::scaleFrom, &ScaleAnimator::scaleTo>;
};

class DestroyAfterSeconds final : public Component {
 public:
  float Seconds = 1;
  void OnUpdate() override;
  using Authored = Fields<Component, &DestroyAfterSeconds::Seconds>;
};

class MarkAsPermanent final : public Component {  // its object is kept when the scene ends
 public:
  void OnCreated() override;
  using Authored = Fields<Component>;
};

class CommentComponent final : public Component {  // stores the artists' notes
 public:
  struct ObjectComment {
    std::string Comment;
    Ref<SceneObject> Object;
    std::string ObjectName;
    using Authored = Fields<void, &ObjectComment::Comment, &ObjectComment::Object, &ObjectComment::ObjectName>;
  };
  std::string Comment;
  std::vector<ObjectComment> ObjectComments;
  using Authored = Fields<Component, &CommentComponent::Comment, &CommentComponent::ObjectComments>;
};

}  // namespace lumaro
