#include "game/componentlibrary/motion/FlowTransformTracker.h"

#include "core/math/With.h"
#include "engine/assets/SceneManager.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Canvas.h"
#include "game/componentlibrary/motion/FlowTransformProxy.h"

namespace lumaro {

static Static<Ref<Canvas>> rootCanvas;  // shared by all trackers

static Canvas* RootCanvas() {
  if (!*rootCanvas) {
    const std::vector<Canvas*> all = FindComponents<Canvas>();
    if (!all.empty()) *rootCanvas = all.front()->RootCanvas();
  }
  return rootCanvas->get();
}

// ---- The target

void FlowTransformTracker::SetOffsets(
    std::optional<Vec2> screen, std::optional<Vec3> world, std::optional<Vec3> local) {
  screenOffset = screen.value_or(screenOffset);
  worldOffset = world.value_or(worldOffset);
  localOffset = local.value_or(localOffset);
}

void FlowTransformTracker::Track(const std::string& identifier, std::optional<Vec2> screen, std::optional<Vec3> world,
                                 std::optional<Vec3> local) {
  proxyIdentifier = identifier;
  useProxyIdentifier = true;
  targetPosition.reset();
  SetOffsets(screen, world, local);
  FindAndUpdate();
}

void FlowTransformTracker::Track(const Ref<Transform>& worldTransform, std::optional<Vec2> screen,
                                 std::optional<Vec3> world, std::optional<Vec3> local) {
  targetTransform = worldTransform;
  useProxyIdentifier = false;
  targetPosition.reset();
  SetOffsets(screen, world, local);
  FindAndUpdate();
}

void FlowTransformTracker::Track(std::optional<Vec3> worldPosition, std::optional<Vec2> screen, bool isUI) {
  targetTransform = nullptr;
  useProxyIdentifier = false;
  isTargetUI = isUI;
  if (worldPosition) targetPosition = worldPosition;
  SetOffsets(screen, {}, {});
  UpdateTracking();
}

void FlowTransformTracker::ClearTracking() {
  targetTransform = nullptr;
  targetPosition.reset();
}

void FlowTransformTracker::FindAndUpdate() {
  if (useProxyIdentifier && !proxyIdentifier.empty())
    targetTransform = FlowTransformProxy::GetTransform(proxyIdentifier);
  if (targetTransform) isTargetUI = As<RectTransform>(targetTransform);
  UpdateTracking();
}

void FlowTransformTracker::CalculateWorldOffsetFromBounds() {
  if (!targetTransform) return;
  std::optional<float> top;
  for (const Renderer* renderer : targetTransform->Owner()->GetComponentsInChildren<Renderer>()) {
    const Bounds bounds = renderer->WorldBounds();
    top = std::max(top.value_or(-std::numeric_limits<float>::infinity()), bounds.center.y + bounds.extents.y);
  }
  if (top) worldOffset = {0, *top - targetTransform->Position().y, 0};
}

void FlowTransformTracker::OnLateUpdate() {
  if (targetTransform || targetPosition) UpdateTracking();
  else OnTrackingTransformLost();
}

// ---- The position

bool FlowTransformTracker::FindWorldPoint() {
  if (!targetTransform && !targetPosition) return false;
  const Vec3 at = targetTransform ? targetTransform->TransformPoint(localOffset) : *targetPosition;
  worldPoint = at + worldOffset;
  return true;
}

void FlowTransformTracker::UpdateTracking() {
  if (shouldRespectTargetScale && targetTransform) Placement()->SetLocalScale(targetTransform->LocalScale());
  if (!FindWorldPoint()) return;
  auto* place = As<RectTransform>(Placement());
  if (!place)
    return SetTransformPosition(axisConstraints.Z ? WithZ(worldPoint, Placement()->Position().z) : worldPoint);
  if (const Canvas* canvas = RootCanvas()) TrackOnCanvas(*place, *As<RectTransform>(canvas->Placement()));
}

void FlowTransformTracker::SetTransformPosition(Vec3 position) {
  const Canvas* canvas = transformFinalPositionToMainCameraSpace ? RootCanvas() : nullptr;
  const Camera *through = canvas ? canvas->ViewCamera().get() : nullptr, *main = Camera::Main();
  if (through && main) position = NoZ(main->ScreenToWorldPoint(through->WorldToScreenPoint(position)));
  Placement()->SetPosition(position);
}

Vec2 FlowTransformTracker::AnchorPositionOf(Vec3 world, const RectTransform& canvas) const {
  const Camera* camera = Camera::Main();
  if (!camera) return {};
  const Vec3 screen = camera->WorldToScreenPoint(world);
  const Vec2 share{
      screen.x / static_cast<float>(camera->PixelWidth()), screen.y / static_cast<float>(camera->PixelHeight())};
  return (share - Vec2{0.5f, 0.5f}) * canvas.Rect().Size();
}

void FlowTransformTracker::TrackOnCanvas(RectTransform& place, const RectTransform& canvas) {
  const Vec2 before = place.AnchoredPosition();
  Vec2 point;
  if (isTargetUI) {
    place.SetPosition(NoZ(worldPoint));  // the RectTransform converts this to an anchored position
    point = place.AnchoredPosition();
    place.SetAnchoredPosition(before);
  } else {
    point = AnchorPositionOf(worldPoint, canvas);
  }
  if (keepOnScreen) point = KeepOnScreen(point, canvas.Rect().Size());
  point = point + screenOffset;
  if (!isTargetUI && axisConstraints.X) point.x = before.x;
  if (!isTargetUI && axisConstraints.Y) point.y = before.y;
  place.SetAnchoredPosition3D(pixelPerfect ? Round(point) : point);
}

// Returns the point where the line from the centre of the screen to the target crosses the edge of the screen.
Vec2 FlowTransformTracker::KeepOnScreen(Vec2 point, Vec2 canvasSize) {
  const ScreenPadding& padding = isOffscreen ? onScreenPadding : offScreenPadding;
  const float halfWidth = canvasSize.x / 2 - (point.x > 0 ? padding.Left : padding.Right);
  const float halfHeight = canvasSize.y / 2 - (point.y > 0 ? padding.Top : padding.Bottom);
  const float x = std::abs(point.x), y = std::abs(point.y);
  const bool leaves = !isOffscreen && (x > halfWidth || y > halfHeight),
             returns = isOffscreen && x < halfWidth && y < halfHeight;
  if (leaves || returns) OnIsOffscreenChanged.Dispatch(isOffscreen = leaves);
  if (!isOffscreen) return point;
  float share = std::numeric_limits<float>::infinity();
  if (x > 0) share = std::abs((halfWidth - keepOnScreenBorder) / x);
  if (y > 0) share = std::min(share, std::abs((halfHeight - keepOnScreenBorder) / y));
  return point * (std::isfinite(share) ? share : 0);
}

}  // namespace lumaro
