#pragma once

namespace lumaro::payments {

// An exact amount of real money, in millionths of the currency's unit.
struct Money {
  std::int64_t Micros = 0;

  static Money FromCents(int cents) { return {cents * std::int64_t(10'000)}; }
  static Money FromAmount(double amount);
  double Amount() const { return double(Micros) / 1e6; }
  // For the server: at most two decimals, with halves rounded to the even digit. Examples: "3", "2.5", and "3.00" for
  // 2.999.
  std::string ToString() const;
  bool operator==(const Money&) const = default;
};

}  // namespace lumaro::payments
