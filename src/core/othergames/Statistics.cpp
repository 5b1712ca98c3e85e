#include "core/othergames/Statistics.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <vector>

namespace core {

float Average(std::span<const float> values) {
  if (values.empty()) return 0;
  return std::accumulate(values.begin(), values.end(), 0.0f) / static_cast<float>(values.size());
}

float StandardDeviation(std::span<const float> values) {
  if (values.empty()) return 0;
  const float mean = Average(values);
  float squares = 0;
  for (float value : values) squares += (value - mean) * (value - mean);
  return std::sqrt(squares / static_cast<float>(values.size()));
}

float Median(std::span<const float> listSorted) {
  if (listSorted.empty()) return 0;
  const std::size_t middle = listSorted.size() / 2;
  return listSorted.size() % 2 == 1 ? listSorted[middle] : (listSorted[middle - 1] + listSorted[middle]) / 2;
}

float MedianUnsorted(std::span<const float> unsortedList) {
  std::vector<float> sorted(unsortedList.begin(), unsortedList.end());
  std::ranges::sort(sorted);
  return Median(sorted);
}

}  // namespace core
