#pragma once
#include "logic/random/VexorRandom.h"

namespace lumaro::logic {

// Which one, by chance: an index, or -1 for none. One draw whatever comes of it.
// `emptyWeight` is the weight of choosing nothing. `getPercent` gives an item a fixed share before the weights are
// asked.
template <class T, class Weight, class Percent>
int SelectWeightedIndex(const std::vector<T>& items, VexorRandom& random, Weight getWeighting, Percent getPercent,
                        float emptyWeight = 0) {
  float total = emptyWeight, percents = 0;
  for (const T& item : items) {
    total += getWeighting(item);
    percents += getPercent(item);
  }
  float drawn = random.Range(0.0f, total), sum = emptyWeight;
  if (drawn < emptyWeight) return -1;
  for (std::size_t i = 0; i < items.size(); ++i) {
    sum += (1 - percents) * getWeighting(items[i]) + total * getPercent(items[i]);
    if (drawn < sum) return int(i);
  }
  return -1;
}

template <class T, class Weight>
int SelectWeightedIndex(const std::vector<T>& items, VexorRandom& random, Weight getWeighting, float emptyWeight = 0) {
  return SelectWeightedIndex(items, random, getWeighting, [](const T&) { return 0.0f; }, emptyWeight);
}

// One of them, taken out of the list.
template <class T>
std::optional<T> PopRandom(std::vector<T>& items, VexorRandom& random) {
  int index = SelectWeightedIndex(items, random, [](const T&) { return 1.0f; });
  if (index < 0) return {};
  T taken = std::move(items[std::size_t(index)]);
  items.erase(items.begin() + index);
  return taken;
}

// By whole weights, as most tables of the content give them; what weighs nothing is never chosen, and none is drawn
// for.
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
