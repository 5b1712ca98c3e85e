#pragma once
#include <algorithm>
#include <vector>

#include "core/objects/Error.h"

namespace core {

// A list with a fixed capacity, so that its elements never move in memory. Adding to a full list throws
// OutOfRangeError.
template <class T>
class FixedList {
 public:
  explicit FixedList(int capacity) : items(capacity) {}
  FixedList(const FixedList&) = delete;

  int Capacity() const { return static_cast<int>(items.size()); }
  int Count() const { return count; }
  // Accepts any index below the capacity. Elements from Count on hold T(); a value stored there is not part of the
  // list.
  T& operator[](int index) { return items[Checked(index)]; }
  const T& operator[](int index) const { return items[Checked(index)]; }
  auto begin() const { return items.begin(); }
  auto end() const { return items.begin() + count; }

  void Add(T value) { Insert(count, std::move(value)); }
  void Insert(int index, T item) {  // an invalid index adds at the end
    if (count == Capacity()) throw OutOfRangeError("The list is full");
    if (index < 0 || index > count) index = count;
    std::move_backward(items.begin() + index, items.begin() + count, items.begin() + count + 1);
    items[index] = std::move(item);
    ++count;
  }
  bool Remove(const T& item) {  // removes the first equal element
    const int index = IndexOf(item);
    RemoveAt(index);
    return index >= 0;
  }
  void RemoveAt(int index) {
    if (index < 0 || index >= count) return;
    std::move(items.begin() + index + 1, items.begin() + count, items.begin() + index);
    items[--count] = T();
  }
  void Clear() {
    while (count > 0) items[--count] = T();
  }
  int IndexOf(const T& item) const {  // -1 if not found
    const auto found = std::find(begin(), end(), item);
    return found == end() ? -1 : static_cast<int>(found - begin());
  }
  bool Contains(const T& value) const { return IndexOf(value) >= 0; }

  template <class Test>
  void Where(FixedList& destination, const Test& test) const {
    for (const T& item : *this)
      if (test(item)) destination.Add(item);
  }
  template <class Out, class Transform>
  void Select(FixedList<Out>& destination, const Transform& transform) const {
    for (const T& item : *this) destination.Add(transform(item));
  }

 private:
  int Checked(int index) const {
    if (index < 0 || index >= Capacity()) throw OutOfRangeError("The list has no such place");
    return index;
  }

  std::vector<T> items;  // its size is the capacity
  int count = 0;
};

}  // namespace core
