#pragma once
#include "engine/render/ValueSet.h"

namespace lumaro {

// Stores the ids of a shader's properties, so that they are not looked up by name in every frame. T is an enumeration
// with the properties' names. Its values start at 0 and have no gaps.
//   enum class FogConsts { _FogColor, _FogStart };    fog.Get(FogConsts::_FogStart)
template <class T>
requires std::is_enum_v<T> class ShaderConstantStore {
 public:
  ShaderConstantStore() {
    for (int i = 0; !EnumName(T(i)).empty(); ++i) propertyIds.push_back(Property(EnumName(T(i))));
  }
  PropertyId Get(T property) const { return propertyIds.at(static_cast<std::size_t>(property)); }

 private:
  std::vector<PropertyId> propertyIds;
};

}  // namespace lumaro
