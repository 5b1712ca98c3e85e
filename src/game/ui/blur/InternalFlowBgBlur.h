#pragma once
#include "engine/render/RenderTexture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"

namespace lumaro {

struct FlowBgBlurSettings {
  int MaxBlurCount = 4;
  bool DisposeOfAdditionalBlurrers = true;  // all but the first go when they are handed back
  int BlurPasses = 3;
  std::string BlurShaderName = "Kestrun/BlurPass";
  std::string RadiusParameter = "_Radius";
  float BlurRadius = 1.5f;  // in pixels of the small picture
  int DivideResolutionBy = 4;
};

class ICanvasCameraProvider {
 public:
  virtual ~ICanvasCameraProvider() = default;
  virtual Camera* GetCamera() = 0;  // the picture is what it and those before it draw
  virtual Canvas* GetCanvas() = 0;  // that shows it
};

// A small, blurred still of what a camera saw, lying right behind an object. Taken once: while it is shown it costs one
// rectangle. It never leaves the graphics chip.
class InternalFlowBgBlur final : public Component {
 public:
  // none without a canvas
  static InternalFlowBgBlur* Create(ICanvasCameraProvider& provider, const FlowBgBlurSettings& settings);

  void StartBlur(const Ref<SceneObject>& target);
  void EndBlur();
  bool Active() const { return active; }  // it is lent
  RawImage& Image() const { return *image; }

  void OnDestroyed() override;
  using Authored = Fields<Component>;

 private:
  void CaptureBackground(Camera& camera);
  void BlurImage();

  Ref<ICanvasCameraProvider> canvasCameraProvider;
  FlowBgBlurSettings settings;
  Ref<RawImage> image;
  Ref<RenderTexture> screenGrab;  // used again while the screen keeps its size
  Ref<Material> blurMaterial;
  bool active = false;
};

}  // namespace lumaro
