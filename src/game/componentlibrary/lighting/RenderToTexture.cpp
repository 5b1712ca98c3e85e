#include "game/componentlibrary/lighting/RenderToTexture.h"

#include "engine/render/Material.h"
#include "engine/render/RenderTexture.h"
#include "game/componentlibrary/lighting/MainCamera.h"

namespace lumaro {

void RenderToTexture::OnStarted() {
  cam = GetComponentInChildren<Camera>();
  if (!cam) return;
  cam->SetEnabled(false);  // the camera draws only when Capture calls it
  Initcapture();
  Capture();
  SendToReceivers();
  if (disableOnCapture) Owner()->SetActive(false);
}

void RenderToTexture::Initcapture() {
  capturedTexture = RenderTexture::Create(std::max(x, 1), std::max(y, 1));
  cam->targetTexture = capturedTexture;
}

void RenderToTexture::Capture() {
  if (cam) cam->Render();
  timeSinceCapture = 0;
}

void RenderToTexture::SendToReceivers() {
  for (const Ref<MeshRenderer>& receiver : receivers)
    if (receiver && receiver->SharedMaterial()) receiver->SharedMaterial()->SetMainTexture(capturedTexture);
}

void RenderToTexture::OnUpdate() {
  switch (captureType) {
    case RenderToTextureCaptureMode::SingleFrame: return;
    case RenderToTextureCaptureMode::EveryFrame: return Capture();
    case RenderToTextureCaptureMode::Periodic:
      if (timeSinceCapture >= capturePeriod) Capture();
      timeSinceCapture += FrameClock::Current().DeltaTime();
  }
}

Task<> AttachToCamera::AttachSoon() {
  co_await Wait(0.1f);
  Attach();
}

void AttachToCamera::Attach() {
  Camera* main = PerspectiveMainCamera();
  if (!main) return Destroy(Owner());
  Placement()->SetParent(main->Placement());
  Placement()->SetLocalPosition(offset);
  Placement()->SetLocalRotation({});
  Placement()->SetLocalScale({1, 1, 1});
}

}  // namespace lumaro
