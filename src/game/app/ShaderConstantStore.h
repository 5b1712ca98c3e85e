#pragma once
#include "engine/render/ValueSet.h"

namespace lumaro {

// The numbers of a shader's properties, so that nobody looks them up by name in every frame. T names the properties,
// from 0 on without a gap:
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
