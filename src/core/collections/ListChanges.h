#pragma once
#include "core/collections/ListQueries.h"
#include "core/objects/Error.h"

namespace core {

// Functions that change lists. Those named Fast fill the gap with the last element: they are quick, but the order
// changes.

template <class T>
T Pop(std::vector<T>& list) {
  if (list.empty()) throw OutOfRangeError("The list is empty");
  T last = std::move(list.back());
  list.pop_back();
  return last;
}

template <class T>
void RemoveAtFast(std::vector<T>& list, int index) {
  std::swap(list.at(index), list.back());
  list.pop_back();
}
template <class T, class Sought>
void RemoveFast(std::vector<T>& list, const Sought& sought) {
  if (int index = IndexOf(list, sought); index >= 0) RemoveAtFast(list, index);
}
template <class T, class Sought>  // removes at most this many; a negative number means no limit
void RemoveFast(std::vector<T>& list, const Sought& sought, int maxNumElementsToRemove) {
  for (int i = 0; i < static_cast<int>(list.size()) && maxNumElementsToRemove != 0;) {
    if (!detail::Matches(list[i], sought)) {
      ++i;
      continue;
    }
    RemoveAtFast(list, i);
    --maxNumElementsToRemove;
  }
}
template <class T, class Test>  // keeps the elements that pass the test
void WhereMutate(std::vector<T>& source, const Test& test) {
  RemoveFast(source, [&](const T& element) { return !test(element); }, -1);
}

// Appends the elements that destination does not hold yet.
template <class T>
std::vector<T>& Distinct(const std::vector<T>& source, std::vector<T>& destination) {
  for (const T& element : source)
    if (!Exists(destination, element)) destination.push_back(element);
  return destination;
}
template <class T>
void DistinctMutate(std::vector<T>& source) {
  std::vector<T> distinct;
  source = std::move(Distinct(source, distinct));
}

// compare(element, value) returns a number or an ordering. Among equal elements, the place depends on the bisection.
template <class T, class Comparison>
void InsertIntoSortedList(std::vector<T>& list, const T& value, const Comparison& compare) {
  std::size_t low = 0, high = list.size();
  while (low < high) {
    std::size_t middle = low + (high - low) / 2;
    auto order = compare(list[middle], value);
    if (order == 0) low = high = middle;
    else if (order < 0) low = middle + 1;
    else high = middle;
  }
  list.insert(list.begin() + low, value);
}
template <class T>
void InsertIntoSortedList(std::vector<T>& list, const T& value) {
  InsertIntoSortedList(list, value, [](const T& a, const T& b) { return a <=> b; });
}

// Goes from the back to the front and draws one number for each place except the first.
template <class T, class Generator>
void Shuffle(std::vector<T>& list, Generator& randomNumberGenerator) {
  for (int n = static_cast<int>(list.size()); n > 1; --n) {
    int k = randomNumberGenerator.Range(0, n);
    std::swap(list[k], list[n - 1]);
  }
}

}  // namespace core
