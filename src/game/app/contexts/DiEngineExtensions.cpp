#include "game/app/contexts/DiEngineExtensions.h"

#include "game/app/contexts/DiContext.h"

namespace lumaro {

SceneObject* Instantiate(DiInjector& injector, const Ref<SceneObject>& original, Vec3 position, Quat rotation,
                         const Ref<Transform>& parent) {
  if (!original) return nullptr;
  SceneObject* copy = engine::Instantiate(*original, position, rotation, parent);
  injector.Inject(*copy);
  return copy;
}

Ref<Object> detail::ChildGameObjectMaker::Make(DiContainer& container) {
  auto* ofContext = As<DiEngineContainer>(&container);
  if (!ofContext)
    throw InvalidOperationError(
        Concat(container.DebugName(), " is not type of ", FullName(KeyOf<DiEngineContainer>())));
  return SceneObject::Create(name, ofContext->Context().Owner()->Transform())->AddComponent(type);
}

}  // namespace lumaro
