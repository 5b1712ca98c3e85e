#include "game/componentlibrary/fields/FieldProvider.h"

namespace lumaro {

int FieldProviderIdentifier::ComponentIndex() const {
  if (componentIndex != kUnknown || !component) return componentIndex;
  int index = 0;
  for (Component* each : component->Owner()->Components()) {
    if (each == component.get()) return componentIndex = index;
    ++index;
  }
  return componentIndex = kNotFound;
}

std::string FieldProviderIdentifier::GetExtraIdentification() const {
  return Concat("Component[", ComponentIndex(), "] Hash:", static_cast<int>(std::hash<const void*>()(this)));
}

FieldValue BasicValueFieldProvider::ValueOf(BasicValueField field) const {
  constexpr double kLargest = 9e18;  // fits into 64 bits
  const auto whole = static_cast<std::int64_t>(std::isnan(*Setup()) ? 0 : std::clamp(*Setup(), -kLargest, kLargest));
  switch (field) {
    case BasicValueField::IntValue: return static_cast<int>(whole);
    case BasicValueField::FloatValue: return static_cast<float>(*Setup());
    case BasicValueField::LongValue: return whole;
    case BasicValueField::UnformattedValue: break;
  }
  return Concat(whole);
}

}  // namespace lumaro
