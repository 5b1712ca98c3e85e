#pragma once
#include "game/ui/blur/InternalFlowBgBlur.h"

namespace lumaro {

// Manages the few blurred pictures that can exist at the same time. A derived class selects the canvas and the camera.
class FlowBgController : public Component, public ICanvasCameraProvider {
 public:
  static inline Static<Ref<FlowBgController>> Instance;
  static InternalFlowBgBlur* GetFree();  // null when all pictures are in use
  static void Return(InternalFlowBgBlur& blur);

  FlowBgBlurSettings Settings;
  bool IsEnabled = true;

  void OnCreated() override;
  using Authored = Fields<Component>;

 protected:
  virtual void SetupBlurObject(SceneObject& blurredImage) {}

 private:
  InternalFlowBgBlur* CreateNewBlurrer();

  std::vector<Ref<InternalFlowBgBlur>> blurrers;
};

}  // namespace lumaro
