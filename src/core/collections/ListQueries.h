#pragma once
#include <algorithm>
#include <vector>

#include "core/math/QVRandom.h"

namespace core {

// Questions about lists that the standard library answers at length, or not at all. What is sought is a value or a
// test. "None" is T(): missing for references, zero for numbers.

namespace detail {
template <class T, class Sought>
bool Matches(const T& element, const Sought& sought) {
  if constexpr (std::is_invocable_v<const Sought&, const T&>) return sought(element);
  else return element == sought;
}
}  // namespace detail

// None outside of the list.
template <class T>
T GetSafe(const std::vector<T>& elements, int index) {
  return index >= 0 && index < static_cast<int>(elements.size()) ? elements[index] : T();
}
// The nearest one. None only in an empty list.
template <class T>
T GetSafeClamped(const std::vector<T>& elements, int index) {
  return GetSafe(elements, std::clamp(index, 0, std::max(0, static_cast<int>(elements.size()) - 1)));
}
// Round and round: -1 is the last one.
template <class T>
T GetSafeWrapped(const std::vector<T>& elements, int index) {
  int count = static_cast<int>(elements.size());
  return count == 0 ? T() : elements[(index % count + count) % count];
}

// -1 when there is none.
template <class T, class Sought>
int IndexOf(const std::vector<T>& list, const Sought& sought) {
  for (int i = 0; i < static_cast<int>(list.size()); ++i)
    if (detail::Matches(list[i], sought)) return i;
  return -1;
}
template <class T, class Sought>
int LastIndexOf(const std::vector<T>& list, const Sought& sought) {
  for (int i = static_cast<int>(list.size()) - 1; i >= 0; --i)
    if (detail::Matches(list[i], sought)) return i;
  return -1;
}
template <class T, class Sought>
bool Exists(const std::vector<T>& list, const Sought& sought) {
  return IndexOf(list, sought) >= 0;
}
template <class T, class Sought>
T Find(const std::vector<T>& list, const Sought& sought) {
  return GetSafe(list, IndexOf(list, sought));
}
template <class T, class Sought>
T FindLast(const std::vector<T>& list, const Sought& sought) {
  return GetSafe(list, LastIndexOf(list, sought));
}
template <class T, class Sought>
std::vector<T> FindAll(const std::vector<T>& list, const Sought& sought) {
  std::vector<T> found;
  for (const T& element : list)
    if (detail::Matches(element, sought)) found.push_back(element);
  return found;
}
template <class T, class Sought>
int NumberOf(const std::vector<T>& list, const Sought& sought) {
  return static_cast<int>(
      std::count_if(list.begin(), list.end(), [&](const T& element) { return detail::Matches(element, sought); }));
}

// compare(best, element) returns the one that stays best, from the first to the last.
template <class T, class Compare>
T Best(const std::vector<T>& list, const Compare& compare) {
  if (list.empty()) return T();
  T best = list.front();
  for (std::size_t i = 1; i < list.size(); ++i) best = compare(best, list[i]);
  return best;
}
// By a value of each element. Of equals the last one, as everywhere in the game.
template <class T, class Value>
T MaxBy(const std::vector<T>& list, const Value& valueOf) {
  return Best(list, [&](const T& best, const T& element) { return valueOf(best) > valueOf(element) ? best : element; });
}
template <class T, class Value>
T MinBy(const std::vector<T>& list, const Value& valueOf) {
  return Best(list, [&](const T& best, const T& element) { return valueOf(best) < valueOf(element) ? best : element; });
}

// Any one of them. The generator is any with Range(min, max), such as that of the rules.
template <class T, class Generator>
T PickOne(const std::vector<T>& source, Generator& randomNumberGenerator) {
  return source.empty() ? T() : source[randomNumberGenerator.Range(0, static_cast<int>(source.size()))];
}
template <class T>
T PickOne(const std::vector<T>& source) {
  return PickOne(source, QVRandom::Shared());
}

}  // namespace core
