#include "game/ui/blur/InternalFlowBgBlur.h"

#include "engine/render/Display.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/Shader.h"
#include "engine/ui/ICover.h"
#include "game/ui/layout/LayerLayout.h"

namespace lumaro {

// Nothing behind the blurred picture is drawn, because the picture shows it already.
class BlurredPicture final : public RawImage, public ICover {
 public:
  bool IsOpaque() const override { return Picture() && Tint().a >= 1; }
  using Authored = Fields<RawImage>;
};

static SceneObject* CreateStretched(const std::string& name, const Ref<Transform>& parent) {
  SceneObject* object = SceneObject::Create(name, parent);
  QVUIExtensions::StretchToParent(*object->AddComponent<RectTransform>());
  return object;
}

InternalFlowBgBlur* InternalFlowBgBlur::Create(ICanvasCameraProvider& provider, const FlowBgBlurSettings& settings) {
  Canvas* canvas = provider.GetCanvas();
  if (!canvas) {
    Logger::Error(0, "Background blurrer was not given a valid canvas. Do you really want a background blurrer? "
                     "Or make sure the FlowBgInitialiser is on your root UI object.");
    return nullptr;
  }
  auto* blur = CreateStretched("BgBlur", canvas->Placement())->AddComponent<InternalFlowBgBlur>();
  blur->canvasCameraProvider = &provider;
  blur->settings = settings;
  blur->image = CreateStretched("BlurredImage", blur->Placement())->AddComponent<BlurredPicture>();
  blur->image->Owner()->SetActive(false);
  return blur;
}

void InternalFlowBgBlur::StartBlur(const Ref<SceneObject>& target) {
  active = true;
  QVUIExtensions::PlaceBehind(*Placement(), *target->Transform());
  Camera* camera = canvasCameraProvider->GetCamera();
  if (!camera) return;
  CaptureBackground(*camera);
  image->SetPicture(screenGrab);
  FitPicture();
  image->Owner()->SetActive(true);
}

void InternalFlowBgBlur::EndBlur() {
  active = false;
  if (image) image->Owner()->SetActive(false);
}

void InternalFlowBgBlur::CaptureBackground(Camera& camera) {
  const int width = std::max(1, camera.PixelWidth() / settings.DivideResolutionBy);
  const int height = std::max(1, camera.PixelHeight() / settings.DivideResolutionBy);
  if (screenGrab && (screenGrab->Width() != width || screenGrab->Height() != height))
    Destroy(std::exchange(screenGrab, nullptr));
  if (!screenGrab) screenGrab = RenderTexture::Create(width, height, /*depthBits=*/24);
  if (!Display::Current()) return;  // the cameras could not draw into it

  bool isFirst = true;  // the first camera clears the texture; otherwise the last picture would be visible
  for (Camera* each : Camera::All()) {
    if (each->targetTexture || each->order > camera.order) continue;
    const CameraClear clear =
        std::exchange(each->clear, std::exchange(isFirst, false) ? CameraClear::ColorAndDepth : each->clear);
    each->targetTexture = screenGrab;
    each->Render();
    each->targetTexture = nullptr;
    each->clear = clear;
  }
  BlurImage();
}

// Each step reaches as far as all before it together, so that its nine sample points leave no pattern. The last one
// smooths the edges between them.
void InternalFlowBgBlur::BlurImage() {
  if (!blurMaterial) blurMaterial = Material::Create(Shader::Find(settings.BlurShaderName));
  const PropertyId radius = Property(settings.RadiusParameter);
  Ref<RenderTexture> from = screenGrab, to = RenderTexture::Temporary(screenGrab->Width(), screenGrab->Height());
  for (int pass = 0; pass < settings.BlurPasses; ++pass) {
    for (float reach : {1.0f, 2.0f, 4.0f, 1.0f}) {  // an even number, so that the result is in the screen grab
      blurMaterial->values.Set(radius, reach * settings.BlurRadius);
      Graphics::Copy(from, to, blurMaterial);
      std::swap(from, to);
    }
  }
  RenderTexture::ReleaseTemporary(to);
}

// In a window that was resized, the picture is cut off and not stretched.
void InternalFlowBgBlur::FitPicture() {
  const Vec2 area = As<RectTransform>(Placement())->Rect().Size();
  if (!screenGrab || area.x <= 0 || area.y <= 0) return;
  const float picture = static_cast<float>(screenGrab->Width()) / static_cast<float>(screenGrab->Height());
  const Vec2 share{std::min(area.x / area.y / picture, 1.0f), std::min(picture * area.y / area.x, 1.0f)};
  image->SetUvRect({(1 - share.x) / 2, (1 - share.y) / 2, share.x, share.y});
}

void InternalFlowBgBlur::OnDestroyed() {
  if (screenGrab) Destroy(screenGrab);
  if (blurMaterial) Destroy(blurMaterial);
}

}  // namespace lumaro
