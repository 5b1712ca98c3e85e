#include "game/startup/scenes/ContextHolder.h"

namespace lumaro {

void ContextHolder::SetFrontendContext(const Ref<DiSceneContext>& context) {
  if (frontendContext) Logger::ErrorCh("Startup", 0, "Trying to set a FrontendContext but we already have one");
  frontendContext = context;
}

void ContextHolder::DestroyFrontendContext() {
  if (frontendContext) Destroy(frontendContext->Owner());
}

}  // namespace lumaro
