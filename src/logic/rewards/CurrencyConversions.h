#pragma once
#include "core/time/TimeSpan.h"
#include "logic/RuleRecords.h"
#include "model/config/shop.h"

namespace lumaro::logic {

// Computes prices from a table. Each row sets the price of one unit from a certain amount on. The sum is rounded to two
// digits: 1,234 becomes 1,200.
struct CurrencyConversions {
  using Table = List<config::CurrencyConversionLookup>;
  static float ConvertFloat(const Table& lookups, int amount);
  static int Convert(const Table& lookups, int amount) {
    return RoundToSignificantDigits(ConvertFloat(lookups, amount), 2);
  }
  // A unit is one second.
  static int ConvertFromTimeSpan(const Table& lookups, TimeSpan timeLeft) {
    return Convert(lookups, int(timeLeft.WholeMilliseconds() / 1000));
  }
  static int RoundToSignificantDigits(double value, int digits);
};

}  // namespace lumaro::logic
