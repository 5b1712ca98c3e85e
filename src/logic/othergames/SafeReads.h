#pragma once
#include <algorithm>
#include <vector>

// Read a list at an index from the content. They return null for an empty list.
namespace lumaro::logic {

// Returns null outside the list.
template <class T> T* GetArraySafe(const std::vector<T*>& elements, int index) {
  return index >= 0 && index < std::ssize(elements) ? elements[std::size_t(index)] : nullptr;
}

// Outside the list, returns the first or the last element.
template <class T> T* GetArraySafeClamped(const std::vector<T*>& elements, int index) {
  return elements.empty() ? nullptr : GetArraySafe(elements, std::clamp(index, 0, int(elements.size()) - 1));
}

// Beyond the end, the index starts again at 0. A negative index returns null, unless it is a multiple of the length.
template <class T> T* GetArraySafeRepeated(const std::vector<T*>& elements, int index) {
  return elements.empty() ? nullptr : GetArraySafe(elements, index % int(elements.size()));
}

}  // namespace lumaro::logic
