/*
 * Answers simple questions about lists by going through them from the start; an empty list gives
 * false or 0.
 */
#pragma once

namespace lumaro::logic {

// Searches for all kinds of lists, including lists of records.
template <class List, class Test>
bool AnyOf(const List& list, Test test) {
  for (auto& each : list)
    if (test(each)) return true;
  return false;
}

template <class List, class Test>
int CountIf(const List& list, Test test) {
  int count = 0;
  for (auto& each : list) count += bool(test(each));
  return count;
}

// The type comes from the list alone, so a value of another type is converted, such as a literal
// for a list of strings.
template <class T>
bool Contains(const std::vector<T>& values, const std::type_identity_t<T>& value) {
  return std::find(values.begin(), values.end(), value) != values.end();
}

template <class T>
bool Intersects(const std::vector<T>& a, const std::vector<T>& b) {
  return AnyOf(a, [&](const T& value) { return Contains(b, value); });
}

}  // namespace lumaro::logic
