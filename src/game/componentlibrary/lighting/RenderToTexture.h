#pragma once
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Texture.h"

namespace lumaro {

enum class RenderToTextureCaptureMode { SingleFrame, EveryFrame, Periodic };

// Draws the picture of its child camera onto other objects.
class RenderToTexture final : public Component {
 public:
  RenderToTextureCaptureMode captureType = RenderToTextureCaptureMode::SingleFrame;
  float capturePeriod = 0.1f;    // seconds
  bool disableOnCapture = true;  // deactivates its object after the first picture
  int x = 256, y = 256;
  std::vector<Ref<MeshRenderer>> receivers;  // other objects with the same material show the picture too

  void Capture();
  void OnStarted() override;
  void OnUpdate() override;

 private:
  void Initcapture();
  void SendToReceivers();

  Ref<RenderTexture> capturedTexture;
  Ref<Camera> cam;
  float timeSinceCapture = 0;

 public:
  using Self = RenderToTexture;
  using Authored = Fields<Component, &Self::captureType, &Self::capturePeriod, &Self::disableOnCapture, &Self::x,
                          &Self::y, &Self::receivers>;
};

// Attaches its object to the main camera.
class AttachToCamera final : public Component {
 public:
  Vec3 offset;  // position relative to the camera
  void OnStarted() override { StartCoroutine(AttachSoon()); }
  void Attach();
  using Authored = Fields<Component, &AttachToCamera::offset>;

 private:
  Task<> AttachSoon();
};

}  // namespace lumaro
