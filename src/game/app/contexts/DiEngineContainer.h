#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class DiContext;

// The container of a context. When it creates a component, it adds it to the context's scene object. It can inject a
// scene object with all objects below it.
class DiEngineContainer : public DiContainer {
 public:
  DiEngineContainer(DiContext& owner, DiContainer* parent);
  DiContext& Context() const { return *context; }

  void Inject(Object& target) override;  // for a scene object, this injects all of its components

  // Injects all components of the object and its children. Throws an InjectFailureException if another context is among
  // them, because that context injects its own objects.
  void InjectGameObject(const Ref<SceneObject>& gameObject, bool includeInactive);
  // Skips objects of other contexts. This is slower.
  void InjectGameObjectContainingContexts(const Ref<SceneObject>& gameObject, bool includeInactive);

 protected:
  Object* CreateInstance(Type type) override;

 private:
  friend class DiContext;
  void InjectAll(const std::vector<Ref<Component>>& components);
  void AddInjectableComponentsRecursive(
      const SceneObject& object, std::vector<Ref<Component>>& result, bool includeInactive) const;
  bool IsOtherContext(const Component& component) const;
  Weak<DiContext> context;
};

}  // namespace lumaro
