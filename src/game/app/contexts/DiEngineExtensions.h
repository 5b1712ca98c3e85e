#pragma once
#include "core/injection/DiInjector.h"
#include "game/app/contexts/DiEngineContainer.h"

namespace lumaro {

// Copies a template and injects all components of the copy. Returns null for a null template.
template <class T>
T* Instantiate(DiInjector& injector, const Ref<T>& original, const Ref<Transform>& parent = nullptr,
               bool keepWorldPlacement = false) {
  if (!original) return nullptr;
  T* copy = engine::Instantiate(*original, parent, keepWorldPlacement);
  if constexpr (std::is_base_of_v<Component, T>) injector.Inject(*copy->Owner());
  else injector.Inject(*copy);
  return copy;
}
SceneObject* Instantiate(DiInjector& injector, const Ref<SceneObject>& original, Vec3 position, Quat rotation,
                         const Ref<Transform>& parent = nullptr);

namespace detail {
class ChildGameObjectMaker final : public Object {
 public:
  ChildGameObjectMaker(const ComponentType& component, std::string objectName)
      : type(component), name(std::move(objectName)) {}
  Ref<Object> Make(DiContainer& container);

 private:
  const ComponentType& type;
  std::string name;
};
}  // namespace detail

// Selects the scene object of a bound component:
//   AsNewChildGameObject(container.Bind<ScreenManager>(), "Screens");
template <class T>
DiBindingChain<T> AsNewComponentOf(DiBindingChain<T> chain, SceneObject& gameObject) {
  return chain.FromObjectMethodInjected(
      {&gameObject, [object = &gameObject](DiContainer&) { return Ref<Object>(object->AddComponent<T>()); }});
}
template <class TBind>  // creates a new object below the context's object; without a name it gets the name of the class
DiBindingChain<TBind> AsNewChildGameObject(DiBindingChain<TBind> chain, const std::string& name = {}) {
  auto maker =
      New<detail::ChildGameObjectMaker>(ComponentTypeOf<TBind>(), name.empty() ? ShortName(KeyOf<TBind>()) : name);
  return chain.FromObjectMethodInjected({maker, &detail::ChildGameObjectMaker::Make});
}

}  // namespace lumaro
