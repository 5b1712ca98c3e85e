#pragma once
#include "logic/random/VexorRandom.h"

namespace lumaro::logic {

// Null pointers in a list are never selected.
template <class T> bool IsPresent(const T& item) {
  if constexpr (requires { *item; }) return bool(item);
  else return true;
}

// Selects an item for which `isEligible(item, index)` is true. Returns its index, or -1. It always draws exactly one
// number. `emptyWeight` is the weight for selecting nothing. `getPercent` can give an item a fixed probability, which
// counts before the weights.
template <class T, class Weight, class Percent, class Filter>
int SelectWeightedIndexWhere(const std::vector<T>& items, VexorRandom& random, Weight getWeighting, Percent getPercent,
                             Filter isEligible, float emptyWeight = 0) {
  const auto counts = [&](std::size_t i) { return IsPresent(items[i]) && isEligible(items[i], int(i)); };
  float total = emptyWeight;
  float percents = 0;
  for (std::size_t i = 0; i < items.size(); ++i) {
    if (!counts(i)) continue;
    total += getWeighting(items[i]);
    percents += getPercent(items[i]);
  }
  const float drawn = random.Range(0.0f, total);
  if (drawn < emptyWeight) return -1;
  float sum = emptyWeight;
  for (std::size_t i = 0; i < items.size(); ++i) {
    if (!counts(i)) continue;
    sum += (1 - percents) * getWeighting(items[i]) + total * getPercent(items[i]);
    if (drawn < sum) return int(i);
  }
  return -1;
}

template <class T, class Weight, class Percent>
int SelectWeightedIndex(const std::vector<T>& items, VexorRandom& random, Weight getWeighting, Percent getPercent,
                        float emptyWeight = 0) {
  return SelectWeightedIndexWhere(
      items, random, getWeighting, getPercent, [](const T&, int) { return true; }, emptyWeight);
}

template <class T, class Weight>
int SelectWeightedIndex(const std::vector<T>& items, VexorRandom& random, Weight getWeighting, float emptyWeight = 0) {
  return SelectWeightedIndex(items, random, getWeighting, [](const T&) { return 0.0f; }, emptyWeight);
}

// Returns one item. All have the same probability.
template <class T> std::optional<T> SelectRandom(const std::vector<T>& items, VexorRandom& random) {
  const int index = SelectWeightedIndex(items, random, [](const T&) { return 1.0f; });
  return index < 0 ? std::nullopt : std::optional<T>(items[std::size_t(index)]);
}

// Returns the items that could be selected, each once.
template <class T, class Filter> std::vector<T> GetSelectionOptions(const std::vector<T>& items, Filter isEligible) {
  std::vector<T> options;
  for (const T& item : items)
    if (IsPresent(item) && isEligible(item) && std::ranges::find(options, item) == options.end())
      options.push_back(item);
  return options;
}

// Returns the probability of each of them, from 0 to 1. If an item is in the list twice, its probabilities are added.
template <class T, class Weight, class Filter>
OrderedMap<T, float> GetSelectionChances(
    const std::vector<T>& items, Weight getWeighting, Filter isEligible, float emptyWeight = 0) {
  OrderedMap<T, float> chances;
  float total = emptyWeight;
  for (const T& item : items) {
    if (!IsPresent(item) || !isEligible(item)) continue;
    chances[item] += getWeighting(item);
    total += getWeighting(item);
  }
  for (auto& [item, chance] : chances) chance = total > 0 ? chance / total : 0;
  return chances;
}

// Returns one item and removes it from the list.
template <class T>
std::optional<T> PopRandom(std::vector<T>& items, VexorRandom& random) {
  int index = SelectWeightedIndex(items, random, [](const T&) { return 1.0f; });
  if (index < 0) return {};
  T taken = std::move(items[std::size_t(index)]);
  items.erase(items.begin() + index);
  return taken;
}

// Uses whole numbers as weights, like most tables of the content. An item with the weight 0 is never selected. If all
// weights are 0, no number is drawn.
template <class T, class Weight>
const T* ChooseFromWeight(const std::vector<T>& items, Weight getWeight, VexorRandom& random) {
  auto weigh = [&](const T& item) { return std::max(0, int(getWeight(item))); };
  int total = 0, sum = 0;
  for (const T& item : items) total += weigh(item);
  if (total == 0) return nullptr;
  int drawn = random.Range(0, total);
  for (const T& item : items)
    if ((sum += weigh(item)) > drawn) return &item;
  return nullptr;
}

}  // namespace lumaro::logic
