#pragma once
#include <span>

namespace core {

// Statistics of measurements. Each function gives 0 for an empty list.
float Average(std::span<const float> values);
float StandardDeviation(std::span<const float> values);  // of the whole population: divides by the count
float Median(std::span<const float> listSorted);         // the list must be in ascending order
float MedianUnsorted(std::span<const float> unsortedList);

}  // namespace core
