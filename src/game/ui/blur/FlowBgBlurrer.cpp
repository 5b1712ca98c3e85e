#include "game/ui/blur/FlowBgBlurrer.h"

#include "game/ui/blur/FlowBgController.h"
#include "game/ui/layout/LayerLayout.h"

namespace lumaro {

void FlowBgBlurrer::OnEnabled() {
  blurrer = FlowBgController::GetFree();
  if (blurrer) blurrer->StartBlur(GetTargetBlurrer());
}

void FlowBgBlurrer::OnDisabled() {
  if (!blurrer || applicationQuitting) return;
  blurrer->EndBlur();
  FlowBgController::Return(*blurrer);
  blurrer = nullptr;
}

void FlowBgBlurrer::MoveBehind(const SceneObject& front) {
  QVUIExtensions::PlaceBehind(*Placement(), *front.Transform());
  if (blurrer) QVUIExtensions::PlaceBehind(*blurrer->Placement(), *Placement());
}

Ref<SceneObject> FlowBgBlurrer::GetTargetBlurrer() const {
  Transform* target = Placement();
  for (int up = 0; up < parentsToDialog && target->Parent(); ++up) target = target->Parent();
  return target->Owner();
}

}  // namespace lumaro
