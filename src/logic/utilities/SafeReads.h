#pragma once
#include <algorithm>
#include <vector>

// Reading a list at an index that the content gives. Each answers none for an empty list.
namespace lumaro::logic {

// None outside the list.
template <class T> T* GetArraySafe(const std::vector<T*>& elements, int index) {
  return index >= 0 && index < std::ssize(elements) ? elements[std::size_t(index)] : nullptr;
}

// The first or the last outside the list.
template <class T> T* GetArraySafeClamped(const std::vector<T*>& elements, int index) {
  return elements.empty() ? nullptr : GetArraySafe(elements, std::clamp(index, 0, int(elements.size()) - 1));
}

// Round and round beyond the end. A negative index gives none, unless it is a multiple of the length.
template <class T> T* GetArraySafeRepeated(const std::vector<T*>& elements, int index) {
  return elements.empty() ? nullptr : GetArraySafe(elements, index % int(elements.size()));
}

}  // namespace lumaro::logic
