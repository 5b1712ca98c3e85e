#pragma once

namespace engine {

// Sets a field, and returns whether its value is another one now:
//   if (Change(spacing, units)) MarkForRebuild();
template <class Field, class Value>
bool Change(Field& field, const Value& value) {
  if (field == value) return false;
  field = value;
  return true;
}

}  // namespace engine
