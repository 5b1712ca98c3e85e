#pragma once
#include "game/app/contexts/DiSceneContext.h"
#include "game/app/contexts/SessionContext.h"

namespace lumaro {

// For a context in a scene whose parent is the context of that scene.
class SceneContextAsParent final : public ParentDiContainerResource {
 public:
  DiContainer* GetParentContainer() override {
    if (!DiSceneContext::Exists()) throw InvalidOperationError("No scene context.");
    return (*DiSceneContext::Current)->Container();
  }
};

// For a context in a scene whose parent is the session.
class SessionContextAsParent final : public ParentDiContainerResource {
 public:
  DiContainer* GetParentContainer() override { return SessionContext::CurrentContainer(); }
};

}  // namespace lumaro
