#pragma once
#include <algorithm>
#include <vector>

#include "core/objects/Error.h"

namespace core {

// Searches in lists. `sought` is a value or a test. A function that finds no element returns T(): an empty reference,
// or zero.

namespace detail {
template <class T, class Sought>
bool Matches(const T& element, const Sought& sought) {
  if constexpr (std::is_invocable_v<const Sought&, const T&>) return sought(element);
  else return element == sought;
}
}  // namespace detail

// Returns T() if the index is outside the list.
template <class T>
T GetSafe(const std::vector<T>& elements, int index) {
  return index >= 0 && index < static_cast<int>(elements.size()) ? elements[index] : T();
}
// Uses the nearest valid index. Returns T() only for an empty list.
template <class T>
T GetSafeClamped(const std::vector<T>& elements, int index) {
  return GetSafe(elements, std::clamp(index, 0, std::max(0, static_cast<int>(elements.size()) - 1)));
}
// The index wraps around: -1 is the last element.
template <class T>
T GetSafeWrapped(const std::vector<T>& elements, int index) {
  int count = static_cast<int>(elements.size());
  return count == 0 ? T() : elements[(index % count + count) % count];
}

// Returns -1 if not found.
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
// Searches from lastIndex down to startIndex, both included. An index outside the list throws OutOfRangeError.
template <class T, class Sought>
int LastIndexOf(const std::vector<T>& list, const Sought& sought, int startIndex, int lastIndex) {
  for (int i = lastIndex; i >= startIndex; --i) {
    if (i < 0 || i >= static_cast<int>(list.size())) throw OutOfRangeError("The search goes beyond the list");
    if (detail::Matches(list[i], sought)) return i;
  }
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

// compare(best, element) returns the better one. It is called for each element from the second to the last.
template <class T, class Compare>
T Best(const std::vector<T>& list, const Compare& compare) {
  if (list.empty()) return T();
  T best = list.front();
  for (std::size_t i = 1; i < list.size(); ++i) best = compare(best, list[i]);
  return best;
}
// Compares elements by valueOf(element). Among equal elements the last one wins, as everywhere in the game.
template <class T, class Value>
T MaxBy(const std::vector<T>& list, const Value& valueOf) {
  return Best(list, [&](const T& best, const T& element) { return valueOf(best) > valueOf(element) ? best : element; });
}
template <class T, class Value>
T MinBy(const std::vector<T>& list, const Value& valueOf) {
  return Best(list, [&](const T& best, const T& element) { return valueOf(best) < valueOf(element) ? best : element; });
}

enum class AllBestResult { Add, NewBest, Skip };

// Returns all elements that share the first place. isBest(element) compares an element with the best so far.
template <class T, class IsBest>
std::vector<T> AllBest(const std::vector<T>& list, IsBest isBest) {
  std::vector<T> best;
  for (const T& element : list) {
    const AllBestResult result = isBest(element);
    if (result == AllBestResult::NewBest) best.clear();
    if (result != AllBestResult::Skip) best.push_back(element);
  }
  return best;
}

enum class BestSelectResults { Better, Same, Worse };

namespace detail {
struct AcceptAll {
  bool operator()(const auto&) const { return true; }
};
}  // namespace detail

// Returns the index of the last element for which bestSelect(bestSet, bestValue, element) answers Better, or -1.
// Elements that the filter rejects are skipped. bestSelect takes bestValue by reference and must update it.
template <class T, class Select, class Value, class Filter = detail::AcceptAll>
int SelectBestIndex(const std::vector<T>& items, const Select& bestSelect, Value bestValue, const Filter& filter = {}) {
  int best = -1;
  for (int i = 0; i < static_cast<int>(items.size()); ++i)
    if (filter(items[i]) && bestSelect(best >= 0, bestValue, items[i]) == BestSelectResults::Better) best = i;
  return best;
}
template <class T, class Select, class Value, class Filter = detail::AcceptAll>
T SelectBestTuple(const std::vector<T>& items, const Select& bestSelect, Value defaultValue,
                  const Filter& filter = {}) {
  return GetSafe(items, SelectBestIndex(items, bestSelect, std::move(defaultValue), filter));
}
// The same for references, without a value. bestSelect(best, element) is called from the second accepted element on.
template <class T, class Select, class Filter = detail::AcceptAll>
T SelectBest(const std::vector<T>& items, const Select& bestSelect, const Filter& filter = {}) {
  T best{};
  for (const T& item : items)
    if (filter(item) && (!best || bestSelect(best, item) == BestSelectResults::Better)) best = item;
  return best;
}

// Returns a random element. The generator needs a function Range(min, max).
template <class T, class Generator>
T PickOne(const std::vector<T>& source, Generator& randomNumberGenerator) {
  return source.empty() ? T() : source[randomNumberGenerator.Range(0, static_cast<int>(source.size()))];
}

}  // namespace core
