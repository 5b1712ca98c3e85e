#pragma once
#include "engine/render/Camera.h"
#include "game/componentlibrary/toolkit/QVRootUI.h"

namespace lumaro {

// Keeps a UI object in front of an object or a point of the 3D scene. It is destroyed together with that object.
class QVUIWorldTracker : public Component {
 public:
  using Needs = RectTransform;
  Ref<QVRootUI> Root;  // null: QVRootUI::Instance()
  Ref<Camera> Cam;     // null: the main camera
  Vec3 WorldOffset;
  Vec2 ScreenOffset;

  virtual void Track(Vec3 worldPosition, Vec2 screenOffset);
  virtual void Track(const Ref<Transform>& worldTransform, Vec2 screenOffset, Vec3 worldOffset);
  virtual void UpdateTracking();

  void OnStarted() override { UpdateTracking(); }
  void OnEnabled() override { UpdateTracking(); }
  void OnLateUpdate() override;

 protected:
  virtual void OnTrackingTransformLost() { Destroy(Owner()); }

 private:
  Ref<Transform> TrackingTransform;
  std::optional<Vec3> TrackingWorldPosition;

 public:
  using Authored = Fields<Component, &QVUIWorldTracker::TrackingTransform, &QVUIWorldTracker::Root,
                          &QVUIWorldTracker::Cam, &QVUIWorldTracker::WorldOffset, &QVUIWorldTracker::ScreenOffset>;
};

}  // namespace lumaro
