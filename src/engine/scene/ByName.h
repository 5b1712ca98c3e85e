#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {

std::vector<const ComponentType*> RegisteredComponents();  // all components that templates can create, sorted by name

// For developer tools and automatic players: finds a member of Authored by its name at run time.
//   if (auto* rows = FieldByName<std::vector<Ref<ShopRow>>>(*shop, "rows")) ...
template <class T>
T* FieldByName(Component& component, std::string_view name) {  // null if there is no field with that name and type
  for (const AuthoredField& field : component.ClassType().fields)
    if (field.name == name && field.copy == &detail::CopyValue<T>)
      return reinterpret_cast<T*>(reinterpret_cast<char*>(&component) + field.place);
  return nullptr;
}

// Returns false if there is no such function, or if its argument has another type.
inline bool CallByName(Component& component, std::string_view name, const TemplateValue& argument = {}) {
  for (const AuthoredMethod& method : component.ClassType().methods) {
    if (method.name != name || method.takes != argument.kind) continue;
    method.call(&component, argument);
    return true;
  }
  return false;
}

}  // namespace engine
