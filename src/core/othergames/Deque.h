#pragma once
#include <algorithm>
#include <deque>
#include <vector>

#include "core/objects/Error.h"
#include "core/text/Concat.h"

namespace core {

// Goes from index to index, and reads each element when it is reached. So a loop may add elements to the list, and
// makes as many steps as there were elements at its start.
template <class List, class Element, Element (List::*read)(int) const = &List::operator[]> class IndexIterator {
 public:
  using value_type = std::remove_cvref_t<Element>;
  using difference_type = std::ptrdiff_t;
  using reference = Element;
  using pointer = void;
  using iterator_category = std::input_iterator_tag;

  IndexIterator() = default;  // std::ranges needs this
  IndexIterator(const List& list, int index) : list(&list), index(index) {}
  Element operator*() const { return (list->*read)(index); }
  IndexIterator& operator++() {
    ++index;
    return *this;
  }
  IndexIterator operator++(int) { return {*list, index++}; }
  bool operator==(const IndexIterator&) const = default;

 private:
  const List* list = nullptr;
  int index = 0;
};

// A queue that grows and shrinks at both ends. Unlike std::deque, it throws an error for a wrong index or an empty
// queue.
template <class T>
class Deque {
 public:
  Deque() = default;
  explicit Deque(const std::vector<T>& collection) : items(collection.begin(), collection.end()) {}

  int Count() const { return static_cast<int>(items.size()); }
  T& operator[](int index) {
    CheckExisting(index);
    return items[index];
  }
  const T& operator[](int index) const {
    CheckExisting(index);
    return items[index];
  }
  auto begin() const { return IndexIterator<Deque, const T&>(*this, 0); }
  auto end() const { return IndexIterator<Deque, const T&>(*this, Count()); }

  void PushBack(T value) { items.push_back(std::move(value)); }
  void PushFront(T value) { items.push_front(std::move(value)); }
  T PopBack() {
    CheckNotEmpty();
    T last = std::move(items.back());
    items.pop_back();
    return last;
  }
  T PopFront() {
    CheckNotEmpty();
    T first = std::move(items.front());
    items.pop_front();
    return first;
  }

  void Insert(int index, T item) { InsertRange(index, {std::move(item)}); }
  void InsertRange(int index, const std::vector<T>& collection) {
    if (index < 0 || index > Count())
      throw OutOfRangeError(Concat("Invalid new index ", index, " for source length ", Count()));
    items.insert(items.begin() + index, collection.begin(), collection.end());
  }
  void RemoveAt(int index) {
    CheckExisting(index);
    items.erase(items.begin() + index);
  }
  void RemoveRange(int offset, int count) {
    if (offset < 0) throw OutOfRangeError(Concat("Invalid offset ", offset));
    if (count < 0) throw OutOfRangeError(Concat("Invalid count ", count));
    if (Count() - offset < count)
      throw OutOfRangeError(
          Concat("Invalid offset (", offset, ") or count + (", count, ") for source length ", Count()));
    items.erase(items.begin() + offset, items.begin() + offset + count);
  }
  bool Remove(const T& item) {  // removes the first equal element
    int index = IndexOf(item);
    if (index >= 0) RemoveAt(index);
    return index >= 0;
  }
  void Clear() { items.clear(); }

  int IndexOf(const T& item) const {  // -1 if not found
    auto found = std::find(items.begin(), items.end(), item);
    return found == items.end() ? -1 : static_cast<int>(found - items.begin());
  }
  bool Contains(const T& item) const { return IndexOf(item) >= 0; }
  std::vector<T> ToArray() const { return {items.begin(), items.end()}; }

 private:
  void CheckExisting(int index) const {
    if (index < 0 || index >= Count())
      throw OutOfRangeError(Concat("Invalid existing index ", index, " for source length ", Count()));
  }
  void CheckNotEmpty() const {
    if (items.empty()) throw InvalidOperationError("The deque is empty.");
  }
  std::deque<T> items;
};

}  // namespace core
