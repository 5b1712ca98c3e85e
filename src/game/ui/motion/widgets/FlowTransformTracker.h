#pragma once
#include "engine/scene/AuthoredEvent.h"
#include "engine/scene/RectTransform.h"

namespace lumaro {

// Keeps its object over something else, frame by frame: a sign over a singer, a pointer on a button of another screen.
// On a canvas it can wait at the edge of the screen for what lies outside.
class FlowTransformTracker : public Component {
 public:
  Signal<bool> OnIsOffscreenChanged;

  // What is not given stays as it was.
  void Track(const std::string& proxyIdentifier, std::optional<Vec2> screenOffset = {},
             std::optional<Vec3> worldOffset = {}, std::optional<Vec3> localOffset = {});
  void Track(const Ref<Transform>& worldTransform, std::optional<Vec2> screenOffset = {},
             std::optional<Vec3> worldOffset = {}, std::optional<Vec3> localOffset = {});
  void Track(std::optional<Vec3> worldPosition, std::optional<Vec2> screenOffset = {}, bool isUI = false);
  void ClearTracking();
  void UpdateTracking();
  void CalculateWorldOffsetFromBounds();  // on top of what is seen of the target

  bool IsOffscreen() const { return isOffscreen; }
  Vec3 WorldPoint() const { return worldPoint; }  // of the target, as last seen

  void OnCreated() override { FindAndUpdate(); }
  void OnStarted() override { FindAndUpdate(); }
  void OnEnabled() override { FindAndUpdate(); }
  void OnLateUpdate() override;

 protected:
  virtual void OnTrackingTransformLost() {}
  virtual void SetTransformPosition(Vec3 position);  // of an object in the world

 private:
  struct Constraints {  // what stays as it is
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
  // it leaves the screen beyond the first, and is back within the second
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
