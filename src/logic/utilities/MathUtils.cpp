/*
 * Interpolates between two to four keys, and compares and rounds numbers. The versions with two
 * keys first let End answer for equal keys and for a t beyond them; what remains is a plain line.
 * The versions with more keys pick one side and leave the rest to a shorter version.
 */
#include "logic/utilities/MathUtils.h"

#include <cmath>

#include "logic/random/VexorMath.h"

namespace lumaro::logic {

// Outside the keys, returns the value of the nearer key.
template <class Value, class Key>
static std::optional<Value> End(const Value& a, const Value& b, const Key& t, const Key& x, const Key& y) {
  // Equal keys would make the callers divide by zero.
  if (x == y) return a;
  // With the descending keys 10 and 0, a t of -1 is nearer to y, so b is returned.
  if (t < x && t < y) return x < y ? a : b;
  if (t > x && t > y) return x > y ? a : b;
  return {};
}

float MathUtils::Interpclamp(float a, float b, float t, float x, float y) {
  if (auto end = End(a, b, t, x, y)) return *end;
  return a + (b - a) * (t - x) / (y - x);
}

double MathUtils::Interpclamp(double a, double b, double t, double x, double y) {
  if (auto end = End(a, b, t, x, y)) return *end;
  // the server limits values in single precision
  double within = std::clamp(float(t), std::min(float(x), float(y)), std::max(float(x), float(y)));
  return a + (b - a) * (within - x) / (y - x);
}

float MathUtils::Interpclamp(float a, float b, float c, float t, float x, float y, float z) {
  // Only y and z tell the direction, so all three keys must run the same way.
  bool isSecond = y < z ? t > y : t <= y;
  return isSecond ? Interpclamp(b, c, t, y, z) : Interpclamp(a, b, t, x, y);
}

float MathUtils::Interpclamp(float a, float b, float c, float d, float t, float w, float x, float y, float z) {
  bool isLater = w < z ? t > x : t <= x;
  return isLater ? Interpclamp(b, c, d, t, x, y, z) : Interpclamp(a, b, c, t, w, x, y);
}

float MathUtils::Interpclamp(float a, float b, DateTime t, DateTime x, DateTime y) {
  if (auto end = End(a, b, t, x, y)) return *end;
  return a + float((b - a) * ((t - x).TotalSeconds() / (y - x).TotalSeconds()));
}

DateTime MathUtils::Interpclamp(DateTime a, DateTime b, float t, float x, float y) {
  if (auto end = End(a, b, t, x, y)) return *end;
  return a + TimeSpan::FromSeconds(VexorMath::RoundToInt(float((b - a).TotalSeconds() * (t - x) / (y - x))));
}

bool MathUtils::Approximately(float a, float b) {
  double tolerance = 1e-6 * std::max(std::fabs(double(a)), std::fabs(double(b)));
  // The lower bound lets two zeros count as equal, as their own tolerance would be 0.
  return std::fabs(double(b) - a) < std::max(tolerance, 8 * std::numeric_limits<double>::denorm_min());
}

double MathUtils::GetFloatTo2dp(float value) { return std::nearbyint(double(value) * 100) / 100; }

}  // namespace lumaro::logic
