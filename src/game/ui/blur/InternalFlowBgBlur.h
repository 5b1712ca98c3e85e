#pragma once
#include "engine/render/RenderTexture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"

namespace lumaro {

struct FlowBgBlurSettings {
  int MaxBlurCount = 4;
  bool DisposeOfAdditionalBlurrers = true;  // destroys released blurrers, except the first one
  int BlurPasses = 3;
  std::string BlurShaderName = "Kestrun/BlurPass";
  std::string RadiusParameter = "_Radius";
  float BlurRadius = 1.5f;  // pixels of the small picture
  int DivideResolutionBy = 4;

  using Authored = Fields<void, &FlowBgBlurSettings::BlurPasses, &FlowBgBlurSettings::BlurShaderName,
                          &FlowBgBlurSettings::RadiusParameter, &FlowBgBlurSettings::BlurRadius>;
};

class ICanvasCameraProvider {
 public:
  virtual ~ICanvasCameraProvider() = default;
  virtual Camera* GetCamera() = 0;  // the picture contains what this camera and the cameras before it draw
  virtual Canvas* GetCanvas() = 0;  // the canvas that shows the picture
};

// A small, blurred picture of a camera's view, directly behind an object. The picture is taken only once, so showing it
// costs only one rectangle. It stays in the memory of the graphics chip.
class InternalFlowBgBlur final : public Component {
 public:
  // Returns null when there is no canvas.
  static InternalFlowBgBlur* Create(ICanvasCameraProvider& provider, const FlowBgBlurSettings& settings);

  void StartBlur(const Ref<SceneObject>& target);
  void EndBlur();
  bool Active() const { return active; }  // true while it is in use
  RawImage& Image() const { return *image; }

  void OnRectChanged() override { FitPicture(); }
  void OnDestroyed() override;
  using Authored = Fields<Component>;

 private:
  void CaptureBackground(Camera& camera);
  void BlurImage();
  void FitPicture();

  Ref<ICanvasCameraProvider> canvasCameraProvider;
  FlowBgBlurSettings settings;
  Ref<RawImage> image;
  Ref<RenderTexture> screenGrab;  // reused while the screen keeps its size
  Ref<Material> blurMaterial;
  bool active = false;
};

}  // namespace lumaro
