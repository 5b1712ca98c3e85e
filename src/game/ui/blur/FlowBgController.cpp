#include "game/ui/blur/FlowBgController.h"

namespace lumaro {

void FlowBgController::OnCreated() {
  if (*Instance) Logger::Error(0, "FlowBgController instance already exists. We should only ever have 1 instance");
  *Instance = this;
}

Camera* FlowBgController::GetCamera() {
  const Canvas* canvas = GetCanvas();
  return canvas ? canvas->ViewCamera().get() : nullptr;
}

InternalFlowBgBlur* FlowBgController::GetFree() {
  FlowBgController* controller = Instance->get();
  if (!controller || !controller->IsEnabled) return nullptr;
  // destroyed together with their layer
  std::erase_if(controller->blurrers, [](const Ref<InternalFlowBgBlur>& blur) { return !blur; });
  for (const Ref<InternalFlowBgBlur>& blur : controller->blurrers)
    if (!blur->Active()) return blur.get();
  return std::ssize(controller->blurrers) < controller->Settings.MaxBlurCount
             ? controller->CreateNewBlurrer()
             : nullptr;
}

void FlowBgController::Return(InternalFlowBgBlur& blur) {
  FlowBgController* controller = Instance->get();
  if (!controller) return;
  const bool isAdditional = controller->blurrers.front().get() != &blur;
  if (isAdditional && controller->Settings.DisposeOfAdditionalBlurrers) {
    std::erase(controller->blurrers, Ref<InternalFlowBgBlur>(&blur));
    Destroy(blur.Owner());
  } else {
    blur.Placement()->SetParent(controller->Placement(), /*keepWorldPlacement=*/false);
  }
}

InternalFlowBgBlur* FlowBgController::CreateNewBlurrer() {
  InternalFlowBgBlur* blur = InternalFlowBgBlur::Create(*this, Settings);
  if (!blur) return nullptr;
  SetupBlurObject(*blur->Image().Owner());
  blurrers.push_back(blur);
  return blur;
}

}  // namespace lumaro
