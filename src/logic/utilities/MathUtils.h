#pragma once
#include "core/time/DateTime.h"
#include "logic/random/VexorMath.h"

namespace lumaro::logic {

struct MathUtils {
  static constexpr float InchesToCentimetres = 2.54f;
  static constexpr float CentimetersToInches = 0.393701f;

  // These functions return the value at `t` on a line through keys and values. Outside the keys, the value of the
  // nearer key is used. The keys may be in ascending or descending order.
  // The value is a at x, and b at y.
  static float Interpclamp(float a, float b, float t, float x, float y);
  static double Interpclamp(double a, double b, double t, double x, double y);
  static float Interpclamp(float a, float b, float c, float t, float x, float y, float z);
  static float Interpclamp(float a, float b, float c, float d, float t, float w, float x, float y, float z);
  static float Interpclamp(float a, float b, DateTime t, DateTime x, DateTime y);
  // Rounded to whole seconds.
  static DateTime Interpclamp(DateTime a, DateTime b, float t, float x, float y);

  static bool Approximately(float a, float b);
  static bool Approximately(float a, float b, double epsilon) { return std::fabs(double(b) - a) < epsilon; }
  static int RoundToInt(float value) { return VexorMath::RoundToInt(value); }  // halves are rounded to the even number
  static double GetFloatTo2dp(float value);                                    // halves are rounded to the even number
};

}  // namespace lumaro::logic
