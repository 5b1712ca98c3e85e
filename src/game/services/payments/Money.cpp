#include "game/services/payments/Money.h"

namespace lumaro::payments {

static constexpr std::int64_t kMicrosPerCent = 10'000;

Money Money::FromAmount(double amount) { return {std::llround(amount * 1e6)}; }

std::string Money::ToString() const {
  std::int64_t cents = std::abs(Micros / kMicrosPerCent);
  const std::int64_t rest = std::abs(Micros % kMicrosPerCent);
  const bool isTie = rest * 2 == kMicrosPerCent;
  if (isTie ? cents % 2 == 1 : rest * 2 > kMicrosPerCent) ++cents;

  std::string text = Concat(Micros < 0 ? "-" : "", cents / 100, '.', cents / 10 % 10, cents % 10);
  if (rest != 0) return text;
  while (text.back() == '0') text.pop_back();
  if (text.back() == '.') text.pop_back();
  return text;
}

}  // namespace lumaro::payments
