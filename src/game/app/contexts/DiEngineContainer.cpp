#include "game/app/contexts/DiEngineContainer.h"

#include "game/app/contexts/DiSceneContext.h"

namespace lumaro {

DiEngineContainer::DiEngineContainer(DiContext& owner, DiContainer* parent) : DiContainer(parent), context(&owner) {
  // A function, as in the base class. With an instance the container would keep itself in memory for ever.
  Bind<DiEngineContainer>().NotSingle().FromMethod([](DiContainer& self) {
    return Ref<DiEngineContainer>(static_cast<DiEngineContainer*>(&self));
  });
  Bind<DiContext>().FromInstance(&owner);
  Bind<DiSceneLoader>().Lazy();
}

Object* DiEngineContainer::CreateInstance(Type type) {
  if (type->details) return Context().Owner()->AddComponent(*static_cast<const ComponentType*>(type->details()));
  return DiContainer::CreateInstance(type);
}

void DiEngineContainer::Inject(Object& target) {
  if (auto* object = As<SceneObject>(&target)) InjectGameObject(object, /*includeInactive=*/true);
  else DiContainer::Inject(target);
}

bool DiEngineContainer::IsOtherContext(const Component& component) const {
  return As<const DiContext>(&component) && &component != context.get();
}

void DiEngineContainer::InjectGameObject(const Ref<SceneObject>& gameObject, bool includeInactive) {
  if (!gameObject) return;
  std::vector<Ref<Component>> components;
  for (Component* component : gameObject->GetComponentsInChildren<Component>(includeInactive)) {
    if (IsOtherContext(*component)) {
      InjectAll(components);
      throw InjectFailureException(Concat(
          "Injecting to gameObject containing another ", FullName(KeyOf<DiContext>()), ", please use ",
          FullName(KeyOf<DiEngineContainer>()),
          ".InjectGameObjectContainingContexts() to inject instead - for performance reasons."));
    }
    components.push_back(component);
  }
  InjectAll(components);
}

void DiEngineContainer::InjectGameObjectContainingContexts(const Ref<SceneObject>& gameObject, bool includeInactive) {
  if (!gameObject) return;
  std::vector<Ref<Component>> components;
  AddInjectableComponentsRecursive(*gameObject, components, includeInactive);
  InjectAll(components);
}

void DiEngineContainer::InjectAll(const std::vector<Ref<Component>>& components) {
  for (const Ref<Component>& component : components)
    if (component) Inject(*component);  // an earlier component may have destroyed this one
}

void DiEngineContainer::AddInjectableComponentsRecursive(
    const SceneObject& object, std::vector<Ref<Component>>& result, bool includeInactive) const {
  if (std::ranges::any_of(object.Components(), [this](Component* component) { return IsOtherContext(*component); }))
    return;
  result.insert(result.end(), object.Components().begin(), object.Components().end());
  for (Transform* child : object.Transform()->Children())
    if (includeInactive || child->Owner()->ActiveSelf())
      AddInjectableComponentsRecursive(*child->Owner(), result, includeInactive);
}

}  // namespace lumaro
