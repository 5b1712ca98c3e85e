#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class DiContext;

// The container of a context. What it constructs of components becomes part of the context's scene object, and it
// injects whole hierarchies of scene objects.
class DiEngineContainer : public DiContainer {
 public:
  DiEngineContainer(DiContext& owner, DiContainer* parent);
  DiContext& Context() const { return *context; }

  void Inject(Object& target) override;  // a scene object: all components in it

  // Everything in the object. Another context in it is an InjectFailureException, since its part belongs to that one.
  void InjectGameObject(const Ref<SceneObject>& gameObject, bool includeInactive);
  // Leaves out what belongs to other contexts; takes longer.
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
