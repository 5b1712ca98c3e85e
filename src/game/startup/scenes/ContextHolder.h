#pragma once
#include "game/app/contexts/DiSceneContext.h"

namespace lumaro {

// Holds the context of the front end. It is hidden while a song is played, and destroyed with the session.
class ContextHolder final : public Object, public IDiDestroyedHandler {
 public:
  const Ref<DiSceneContext>& FrontendContext() const { return frontendContext; }
  void SetFrontendContext(const Ref<DiSceneContext>& context);
  void DestroyFrontendContext();
  void OnDiDestroyed() override { DestroyFrontendContext(); }

 private:
  Ref<DiSceneContext> frontendContext;
};

}  // namespace lumaro
