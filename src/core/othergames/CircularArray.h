#pragma once
#include "core/othergames/Deque.h"

namespace core {

// Keeps the last `capacity` elements. An element's index never changes, so the first indices become invalid: reading
// one throws OutOfRangeError.
//   CircularArray<float> frameTimes(60);    for (float seconds : frameTimes) ...      the oldest first
template <class T>
class CircularArray {
 public:
  explicit CircularArray(int capacity) : capacity(capacity) {
    if (capacity < 1) throw OutOfRangeError("A circular array needs room for an element");
  }
  int Capacity() const { return capacity; }
  int Count() const { return forgotten + held.Count(); }  // counts the dropped elements too
  T& operator[](int index) { return held[index - forgotten]; }
  const T& operator[](int index) const { return held[index - forgotten]; }
  // A loop gets copies, because it may add elements, and these replace the oldest.
  auto begin() const { return LoopIterator(*this, forgotten); }
  auto end() const { return LoopIterator(*this, Count()); }

  void Add(T value) {
    held.PushBack(std::move(value));
    ForgetOldest();
  }
  void Insert(int index, T item) {  // before the element at index; does nothing if there is no such element
    if (index < forgotten || index >= Count()) return;
    held.Insert(index - forgotten, std::move(item));
    ForgetOldest();
  }
  bool Remove(const T& item) { return held.Remove(item); }
  void RemoveAt(int index) {
    if (index >= forgotten && index < Count()) held.RemoveAt(index - forgotten);
  }
  void Clear() {
    held.Clear();
    forgotten = 0;
  }
  int IndexOf(const T& item) const { return held.Contains(item) ? forgotten + held.IndexOf(item) : -1; }
  bool Contains(const T& item) const { return held.Contains(item); }

 private:
  T ElementOrReplacement(int index) const {
    while (index < forgotten) index += capacity;
    return held[index - forgotten];
  }
  using LoopIterator = IndexIterator<CircularArray, T, &CircularArray::ElementOrReplacement>;

  void ForgetOldest() {
    if (held.Count() <= capacity) return;
    held.PopFront();
    ++forgotten;
  }
  int capacity;
  int forgotten = 0;
  Deque<T> held;
};

}  // namespace core
