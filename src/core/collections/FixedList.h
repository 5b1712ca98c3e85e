#pragma once
#include <algorithm>
#include <vector>

#include "core/objects/Error.h"

namespace core {

// A list that never grows beyond its first size, so that its elements never move in memory. One too many is an
// OutOfRangeError.
template <class T>
class FixedList {
 public:
  explicit FixedList(int capacity) : capacity(capacity) { items.reserve(capacity); }
  FixedList(const FixedList&) = delete;

  int Capacity() const { return capacity; }
  int Count() const { return static_cast<int>(items.size()); }
  T& operator[](int index) { return items.at(index); }
  const T& operator[](int index) const { return items.at(index); }
  auto begin() const { return items.begin(); }
  auto end() const { return items.end(); }

  void Add(T value) { Insert(Count(), std::move(value)); }
  void Insert(int index, T item) {  // a number outside of the list: at its end
    if (Count() == capacity) throw OutOfRangeError("The list is full");
    items.insert(index >= 0 && index < Count() ? items.begin() + index : items.end(), std::move(item));
  }
  bool Remove(const T& item) {  // the first equal one
    auto found = std::find(items.begin(), items.end(), item);
    if (found == items.end()) return false;
    items.erase(found);
    return true;
  }
  void RemoveAt(int index) {
    if (index >= 0 && index < Count()) items.erase(items.begin() + index);
  }
  void Clear() { items.clear(); }
  bool Contains(const T& value) const { return std::find(items.begin(), items.end(), value) != items.end(); }

  template <class Test>
  void Where(FixedList& destination, const Test& test) const {
    for (const T& item : items)
      if (test(item)) destination.Add(item);
  }
  template <class Out, class Transform>
  void Select(FixedList<Out>& destination, const Transform& transform) const {
    for (const T& item : items) destination.Add(transform(item));
  }

 private:
  int capacity;
  std::vector<T> items;
};

}  // namespace core
