#pragma once
#include "game/ui/blur/InternalFlowBgBlur.h"

namespace lumaro {

// Lends out the few blurred pictures that there are. Whoever derives from it says where they lie and who takes them.
class FlowBgController : public Component, public ICanvasCameraProvider {
 public:
  static inline Static<Ref<FlowBgController>> Instance;
  static InternalFlowBgBlur* GetFree();  // none when all are lent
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
