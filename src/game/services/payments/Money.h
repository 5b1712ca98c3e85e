#pragma once

namespace lumaro::payments {

// An amount of real money, exact: millionths of its currency's unit.
struct Money {
  std::int64_t Micros = 0;

  static Money FromCents(int cents) { return {cents * std::int64_t(10'000)}; }
  static Money FromAmount(double amount);
  double Amount() const { return double(Micros) / 1e6; }
  // For the server: two decimals at most, a tie to the even one. "3", "2.5", and of 2.999 "3.00".
  std::string ToString() const;
  bool operator==(const Money&) const = default;
};

}  // namespace lumaro::payments
