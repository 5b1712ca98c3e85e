#pragma once
#include "core/collections/ListChanges.h"

namespace core {

// Returns a longer copy. The new element stands before the one at `position`, or last if `position` is -1.
template <class T>
std::vector<T> InsertInArray(std::vector<T> array, const T& newObject, int position = -1) {
  if (position < -1 || position > static_cast<int>(array.size()))
    throw OutOfRangeError("The position is not in the list");
  array.insert(position < 0 ? array.end() : array.begin() + position, newObject);
  return array;
}

// Removes the first equal element. The others keep their order.
template <class T>
void RemoveFromArray(std::vector<T>& source, const T& toRemove) {
  if (const int index = IndexOf(source, toRemove); index >= 0) source.erase(source.begin() + index);
}
// Removes one element for each value, so a value that is listed twice removes two.
template <class T>
void RemoveFromArray(std::vector<T>& source, const std::vector<T>& toRemove) {
  for (const T& each : toRemove) RemoveFromArray(source, each);
}

// Sets desiredItem to the first element that matches, or to T() if there is none. Returns whether there is one.
template <class T, class Sought>
bool TryGetItem(const std::vector<T>& items, const Sought& sought, T& desiredItem) {
  const int index = IndexOf(items, sought);
  desiredItem = GetSafe(items, index);
  return index >= 0;
}

// Makes room for all elements of another list.
template <class T, class Other>
void ExtendBy(std::vector<T>& list, const std::vector<Other>& extendBy) {
  list.reserve(list.size() + extendBy.size());
}
// Appends the elements of source: transformed, or only those that pass the test.
template <class From, class To, class Transform>
void Select(const std::vector<From>& source, std::vector<To>& destination, const Transform& transform) {
  ExtendBy(destination, source);
  for (const From& element : source) destination.push_back(transform(element));
}
template <class T, class Test>
void Where(const std::vector<T>& source, std::vector<T>& destination, const Test& test) {
  ExtendBy(destination, source);
  for (const T& element : source)
    if (test(element)) destination.push_back(element);
}

}  // namespace core
