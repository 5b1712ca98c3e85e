#pragma once

namespace lumaro {

// Maps t from the range x to y onto a to b. What lies outside the range gets its nearer end; an empty range gives a.
inline double Interpclamp(double a, double b, double t, double x, double y) {
  if (x == y) return a;
  double inside = std::clamp(t, std::min(x, y), std::max(x, y));
  return a + (b - a) * (inside - x) / (y - x);
}

}  // namespace lumaro
