#pragma once
#include "engine/scene/AuthoredEvent.h"
#include "engine/scene/RectTransform.h"

namespace lumaro {

// Keeps its object at the position of another one, for example a label above a singer or an arrow at a button. On a
// canvas, it can stay at the edge of the screen while the target is outside.
class FlowTransformTracker : public Component {
 public:
  Signal<bool> OnIsOffscreenChanged;

  // Parameters without a value change nothing.
  void Track(const std::string& proxyIdentifier, std::optional<Vec2> screenOffset = {},
             std::optional<Vec3> worldOffset = {}, std::optional<Vec3> localOffset = {});
  void Track(const Ref<Transform>& worldTransform, std::optional<Vec2> screenOffset = {},
             std::optional<Vec3> worldOffset = {}, std::optional<Vec3> localOffset = {});
  void Track(std::optional<Vec3> worldPosition, std::optional<Vec2> screenOffset = {}, bool isUI = false);
  void ClearTracking();
  void UpdateTracking();
  void CalculateWorldOffsetFromBounds();  // sets the world offset to the top of the target's visible bounds

  bool IsOffscreen() const { return isOffscreen; }
  Vec3 WorldPoint() const { return worldPoint; }  // the last position of the target

  void OnCreated() override { FindAndUpdate(); }
  void OnStarted() override { FindAndUpdate(); }
  void OnEnabled() override { FindAndUpdate(); }
  void OnLateUpdate() override;

 protected:
  virtual void OnTrackingTransformLost() {}
  virtual void SetTransformPosition(Vec3 position);  // only for objects that are not on a canvas

 private:
  struct Constraints {  // axes that the tracker does not change
    bool X = false, Y = false, Z = false;
    using Authored = Fields<void, &Constraints::X, &Constraints::Y, &Constraints::Z>;
  };
  struct ScreenPadding {
    float Top = 0, Left = 0, Right = 0, Bottom = 0;
    using Authored =
        Fields<void, &ScreenPadding::Top, &ScreenPadding::Left, &ScreenPadding::Right, &ScreenPadding::Bottom>;
  };
  void FindAndUpdate();
  void SetOffsets(std::optional<Vec2> screen, std::optional<Vec3> world, std::optional<Vec3> local);
  bool FindWorldPoint();
  void TrackOnCanvas(RectTransform& place, const RectTransform& canvas);
  Vec2 AnchorPositionOf(Vec3 world, const RectTransform& canvas) const;
  Vec2 KeepOnScreen(Vec2 point, Vec2 canvasSize);

  bool useProxyIdentifier = false;
  Ref<Transform> targetTransform;
  std::string proxyIdentifier;
  bool shouldRespectTargetScale = false, pixelPerfect = false;
  Vec3 worldOffset, localOffset;
  Vec2 screenOffset;
  bool transformFinalPositionToMainCameraSpace = false;
  Constraints axisConstraints;
  bool keepOnScreen = false;
  // The target counts as outside when it is beyond offScreenPadding, and as inside again when it is within
  // onScreenPadding.
  ScreenPadding offScreenPadding, onScreenPadding;
  float keepOnScreenBorder = 0;

  std::optional<Vec3> targetPosition;
  bool isTargetUI = false, isOffscreen = false;
  Vec3 worldPoint;

 public:
  using Authored =
      Fields<Component, &FlowTransformTracker::useProxyIdentifier, &FlowTransformTracker::targetTransform,
             &FlowTransformTracker::proxyIdentifier, &FlowTransformTracker::shouldRespectTargetScale,
             &FlowTransformTracker::pixelPerfect, &FlowTransformTracker::worldOffset,
             &FlowTransformTracker::localOffset, &FlowTransformTracker::screenOffset,
             &FlowTransformTracker::transformFinalPositionToMainCameraSpace, &FlowTransformTracker::axisConstraints,
             &FlowTransformTracker::keepOnScreen, &FlowTransformTracker::offScreenPadding,
             &FlowTransformTracker::onScreenPadding, &FlowTransformTracker::keepOnScreenBorder>;
};

}  // namespace lumaro
