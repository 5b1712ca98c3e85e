#pragma once
#include "core/objects/EnumName.h"
#include "core/objects/Error.h"
#include "core/text/Ascii.h"
#include "core/text/Concat.h"
#include "core/text/ParseNumber.h"

namespace core {

// Returns the value with that name, in upper or lower case, or with that number. Any other text throws an Error.
template <class E>
E ParseEnum(std::string_view text) {
  for (int value = 0; !text.empty() && value <= kLargestNamedValue<E>; ++value)
    if (EqualButForCase(EnumName(static_cast<E>(value)), text)) return static_cast<E>(value);
  const std::optional<int> number = ParseNumber<int>(text);
  if (!number) throw Error(Concat("Requested value '", text, "' was not found."));
  return static_cast<E>(*number);
}

// Returns the value with exactly that name, or the default.
template <class E>
E ParseEnum(std::string_view text, E defaultValue) {
  return EnumParse<E>(text).value_or(defaultValue);
}

}  // namespace core
