/*
 * Each property action says how to read and write one property and where its far end lies; the
 * base class UIAnimPropertyAction does the rest. Its Cache reads the original value and sets start
 * and goal from Home and Away, Prepare registers the move to the start, and Perform adds the
 * tween. Direction decides which end comes first. UIAnimMoveBetweenAction has its own version of
 * these three methods, because both of its ends come from other objects.
 */
#pragma once
#include "game/ui/motion/actions/UIAnimMotionAction.h"

// Actions that move, rotate, scale or resize the step's target.
namespace lumaro {

class UIAnimScaleAction final : public UIAnimPropertyAction<Vec3> {
 public:
  UIAnimScaleAction() : UIAnimPropertyAction(LocalScaleTag) {}
  // For an original of 2, a Scale of 0.5 leads to 0.5 with Absolute, 2.5 with Relative and 1 with
  // Multiply.
  Vec3 Scale;
  ChangeModes ScaleMode = ChangeModes::Absolute;

 private:
  Vec3 Read() const override { return Step().TargetTransform.LocalScale(); }
  void Write(const Vec3& scale) override { Step().TargetTransform.SetLocalScale(scale); }
  Vec3 Away() const override {
    // FromCurrent takes Scale as the goal itself, whatever ScaleMode says.
    return Changed(Direction == StepDirections::FromCurrent ? ChangeModes::Absolute : ScaleMode, Scale, original);
  }

 public:
  using Authored = Fields<UIAnimMotionAction, &UIAnimScaleAction::Scale, &UIAnimScaleAction::ScaleMode>;
};

class UIAnimRotateAction final : public UIAnimPropertyAction<Vec3> {  // takes the shorter direction
 public:
  UIAnimRotateAction() : UIAnimPropertyAction(LocalRotationTag) {}
  enum class RotationModes { Absolute, Relative };
  Vec3 Rotation;  // degrees
  RotationModes RotationMode = RotationModes::Absolute;

 private:
  Vec3 Read() const override { return Step().TargetTransform.LocalRotation(); }
  void Write(const Vec3& degrees) override { Step().TargetTransform.SetLocalRotation(degrees); }
  Vec3 Away() const override;
  // Angles tweened as plain numbers would go from 350 back to 10 the long way, through 340
  // degrees; this tween turns by 20.
  Tween MakeTween() override { return FromStart(Step().TargetTransform.DOLocalRotate(goal, Step().Duration)); }

 public:
  using Authored = Fields<UIAnimMotionAction, &UIAnimRotateAction::Rotation, &UIAnimRotateAction::RotationMode>;
};

// Leaves Away to the derived classes, which give the far end as a local position, like original.
class UIAnimLocalMoveAction : public UIAnimPropertyAction<Vec3> {
 protected:
  UIAnimLocalMoveAction() : UIAnimPropertyAction(LocalPositionTag) {}
  Vec3 Read() const override { return Step().TargetTransform.LocalPosition(); }
  void Write(const Vec3& position) override { Step().TargetTransform.SetLocalPosition(position); }
};

class UIAnimMoveRelativeAction final : public UIAnimLocalMoveAction {
 public:
  Vec3 Movement;

 private:
  // The sign is the same for both directions: with y at 20 and a Movement of -50, InFrom starts at
  // -30 and OutTo ends there.
  Vec3 Away() const override { return original + Movement; }

 public:
  using Authored = Fields<UIAnimMotionAction, &UIAnimMoveRelativeAction::Movement>;
};

// Moves the target from the position of one object to that of another.
class UIAnimMoveBetweenAction final : public UIAnimAction {
 public:
  EaseSettings ease;
  Ref<Transform> from, to;

  void Cache(ObjectActionMap& resetMap) override;
  void Prepare(ObjectActionMap& preparationMap) override;
  void Perform(float time, Sequence& sequence) override;
  bool ValidateAction(std::vector<ValidationResult>&) const override { return false; }

 private:
  bool CanRun() const { return Target() && from && to; }
  void ResetPosition() { Step().TargetTransform.SetLocalPosition(originalPosition); }
  void PreparePosition() { Step().TargetTransform.SetLocalPosition(startPosition); }
  void Move(float share);

  // Set by Cache as local positions, which SetLocalPosition expects. The first one serves only the
  // reset.
  Vec3 originalPosition, startPosition, targetPosition;

 public:
  using Authored = Fields<UIAnimAction, &UIAnimMoveBetweenAction::ease, &UIAnimMoveBetweenAction::from,
                          &UIAnimMoveBetweenAction::to>;
};

// Moves the target from or to a place outside the screen.
class UIAnimFlyAction final : public UIAnimLocalMoveAction {
 public:
  enum class FlyDirections { Left, Right, Up, Down, Forward, Back };
  FlyDirections Travel = FlyDirections::Left;
  float Distance = 2000;
  Ref<Transform> from;  // null: the target's original position

 private:
  // A flight with InFrom ends here and one with OutTo starts here. A reset still goes to the
  // original position, even when from is set.
  Vec3 Home() const override { return from ? Step().TargetTransform.LocalPositionOf(*from) : original; }
  Vec3 Away() const override;

 public:
  using Authored =
      Fields<UIAnimMotionAction, &UIAnimFlyAction::Travel, &UIAnimFlyAction::Distance, &UIAnimFlyAction::from>;
};

// Moves the target to the position of another object. The two can have different parents.
class UIAnimMoveToObjectAction final : public UIAnimPropertyAction<Vec3> {
 public:
  UIAnimMoveToObjectAction() : UIAnimPropertyAction(LocalPositionTag) {}
  Ref<SceneObject> TargetLocator;
  bool ValidateAction(std::vector<ValidationResult>& validationResults) const override;

 private:
  bool CanRun() const override { return Target() && TargetLocator; }
  // Uses world positions, because local ones mean different places under different parents.
  Vec3 Read() const override { return Step().TargetTransform.Position(); }
  void Write(const Vec3& position) override { Step().TargetTransform.SetPosition(position); }
  // Cache reads this once, so a later move of the object is not followed.
  Vec3 Away() const override { return TargetLocator->Transform()->Position(); }

 public:
  using Authored = Fields<UIAnimMotionAction, &UIAnimMoveToObjectAction::TargetLocator>;
};

class UIAnimResizeAction final : public UIAnimPropertyAction<Vec3> {  // only for UI objects
 public:
  UIAnimResizeAction() : UIAnimPropertyAction(SizeDeltaTag) {}
  Vec2 Size;
  ChangeModes ResizeMode = ChangeModes::Absolute;
  bool PixelPerfect = false;  // true: rounds the size to whole units
  void Cache(ObjectActionMap& resetMap) override;

 private:
  // Read uses Rect() without a check and relies on this test.
  bool CanRun() const override { return Target() && As<RectTransform>(Target()->Transform()); }
  Vec3 Read() const override { return Step().TargetTransform.Rect()->SizeDelta(); }
  void Write(const Vec3& size) override;
  Vec3 Away() const override {
    // FromCurrent takes Size as it is. Otherwise a Relative width of 20 turns an original 100 into
    // 120.
    return Changed(Direction == StepDirections::FromCurrent ? ChangeModes::Absolute : ResizeMode, Vec3(Size), original);
  }
  Tween MakeTween() override;

 public:
  using Authored = Fields<UIAnimMotionAction, &UIAnimResizeAction::Size, &UIAnimResizeAction::ResizeMode,
                          &UIAnimResizeAction::PixelPerfect>;
};

}  // namespace lumaro
