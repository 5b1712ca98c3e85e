#include "logic/rewards/CurrencyConversions.h"

#include <cmath>

#include "core/math/Arithmetic.h"

namespace lumaro::logic {

float CurrencyConversions::ConvertFloat(const Table& lookups, int amount) {
  if (amount < 1) return 0;
  if (lookups.empty()) throw InvalidOperationError("Empty CurrencyConversionLookup list.");
  float sum = 0;
  for (std::size_t i = 0; i < lookups.size() && lookups[i].from < amount; ++i) {
    int next = i + 1 < lookups.size() ? lookups[i + 1].from : std::numeric_limits<int>::max();
    sum += lookups[i].multiplier * float(std::min(amount, next) - lookups[i].from);
  }
  return sum;
}

// Rounds halves up. Numbers below 10^digits are rounded to whole numbers.
int CurrencyConversions::RoundToSignificantDigits(double value, int digits) {
  if (value <= 0) return 0;
  double unit = std::pow(10, std::floor(std::log10(value)) + 1 - digits);
  if (unit <= 1) return TruncToInt(std::floor(value) + (std::fmod(value * 10, 10) >= 5));
  return TruncToInt(unit * (std::floor(value / unit) + (std::fmod(value / (unit / 10), 10) >= 5)));
}

}  // namespace lumaro::logic
