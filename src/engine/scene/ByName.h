#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {

std::vector<const ComponentType*> RegisteredComponents();  // all that templates can make, by name

// For developer tools and robots: what a class lists in Authored, found by its name while the game runs.
//   if (auto* rows = FieldByName<std::vector<Ref<ShopRow>>>(*shop, "rows")) ...
template <class T>
T* FieldByName(Component& component, std::string_view name) {  // none when it has no field of that name and type
  for (const AuthoredField& field : component.ClassType().fields)
    if (field.name == name && field.copy == &detail::CopyValue<T>)
      return reinterpret_cast<T*>(reinterpret_cast<char*>(&component) + field.place);
  return nullptr;
}

// False when it has no such operation, or one that takes another kind of argument.
inline bool CallByName(Component& component, std::string_view name, const TemplateValue& argument = {}) {
  for (const AuthoredMethod& method : component.ClassType().methods) {
    if (method.name != name || method.takes != argument.kind) continue;
    method.call(&component, argument);
    return true;
  }
  return false;
}

}  // namespace engine
