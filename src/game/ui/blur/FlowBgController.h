#pragma once
#include "game/ui/blur/InternalFlowBgBlur.h"

namespace lumaro {

// Manages the few blurred pictures that can exist at the same time. They lie on the canvas of its own object and show
// what this canvas's camera sees. A derived class can select others.
class FlowBgController : public Component, public ICanvasCameraProvider {
 public:
  static inline Static<Ref<FlowBgController>> Instance;
  static InternalFlowBgBlur* GetFree();  // null when all pictures are in use
  static void Return(InternalFlowBgBlur& blur);

  FlowBgBlurSettings Settings;
  bool IsEnabled = true;

  Camera* GetCamera() override;
  Canvas* GetCanvas() override { return GetComponent<Canvas>(); }
  void OnCreated() override;
  using Authored = Fields<Component>;

 protected:
  virtual void SetupBlurObject(SceneObject& blurredImage) {}

 private:
  InternalFlowBgBlur* CreateNewBlurrer();

  std::vector<Ref<InternalFlowBgBlur>> blurrers;
};

}  // namespace lumaro
