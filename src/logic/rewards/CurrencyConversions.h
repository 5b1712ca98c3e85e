#pragma once
#include "core/time/TimeSpan.h"
#include "logic/RuleRecords.h"
#include "model/config/shop.h"

namespace lumaro::logic {

// Prices that grow in steps: each row of the table tells what one unit costs from there on. The sum is rounded to two
// digits, as shops do: 1,234 becomes 1,200.
struct CurrencyConversions {
  using Table = List<config::CurrencyConversionLookup>;
  static float ConvertFloat(const Table& lookups, int amount);
  static int Convert(const Table& lookups, int amount) {
    return RoundToSignificantDigits(ConvertFloat(lookups, amount), 2);
  }
  // by the second
  static int ConvertFromTimeSpan(const Table& lookups, TimeSpan timeLeft) {
    return Convert(lookups, int(timeLeft.WholeMilliseconds() / 1000));
  }
  static int RoundToSignificantDigits(double value, int digits);
};

}  // namespace lumaro::logic
