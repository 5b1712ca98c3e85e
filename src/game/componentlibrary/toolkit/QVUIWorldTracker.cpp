/*
 * Keeps an interface element at the screen position of a fixed world point or a moving transform.
 * Each Track call clears the other kind of target, and OnLateUpdate repeats the placement.
 */
#include "game/componentlibrary/toolkit/QVUIWorldTracker.h"

namespace lumaro {

void QVUIWorldTracker::Track(Vec3 worldPosition, Vec2 screenOffset) {
  TrackingTransform = nullptr;
  TrackingWorldPosition = worldPosition;
  ScreenOffset = screenOffset;
  UpdateTracking();
}

void QVUIWorldTracker::Track(const Ref<Transform>& worldTransform, Vec2 screenOffset, Vec3 worldOffset) {
  TrackingWorldPosition.reset();
  TrackingTransform = worldTransform;
  ScreenOffset = screenOffset;
  WorldOffset = worldOffset;
  UpdateTracking();
}

void QVUIWorldTracker::UpdateTracking() {
  if (!Root) Root = QVRootUI::Instance();
  if (!Root || (!TrackingTransform && !TrackingWorldPosition)) return;
  const Vec3 point = TrackingTransform ? TrackingTransform->Position() : *TrackingWorldPosition;
  const Ref<Camera> camera = Cam ? Cam : Ref<Camera>(Camera::Main());
  // The world offset is added before the projection and the screen offset after it, so only the
  // latter is independent of the camera's distance.
  GetComponent<RectTransform>()->SetAnchoredPosition(
      Root->WorldToScreenAnchor(point + WorldOffset, camera) + ScreenOffset);
}

void QVUIWorldTracker::OnLateUpdate() {
  if (TrackingTransform || TrackingWorldPosition) UpdateTracking();
  else OnTrackingTransformLost();
}

}  // namespace lumaro
