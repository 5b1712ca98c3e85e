#pragma once
#include "core/time/DateTime.h"
#include "logic/random/VexorMath.h"

namespace lumaro::logic {

struct MathUtils {
  static constexpr float InchesToCentimetres = 2.54f;
  static constexpr float CentimetersToInches = 0.393701f;

  // The value at `t` on a line through keys and values; outside the keys the end value holds. Keys rise or fall.
  // a at x, b at y
  static float Interpclamp(float a, float b, float t, float x, float y);
  static double Interpclamp(double a, double b, double t, double x, double y);
  static float Interpclamp(float a, float b, float c, float t, float x, float y, float z);
  static float Interpclamp(float a, float b, float c, float d, float t, float w, float x, float y, float z);
  static float Interpclamp(float a, float b, DateTime t, DateTime x, DateTime y);
  // to whole seconds
  static DateTime Interpclamp(DateTime a, DateTime b, float t, float x, float y);

  static bool Approximately(float a, float b);
  static bool Approximately(float a, float b, double epsilon) { return std::fabs(double(b) - a) < epsilon; }
  static int RoundToInt(float value) { return VexorMath::RoundToInt(value); }  // halves to the even neighbour
  static double GetFloatTo2dp(float value);                                    // halves to the even neighbour
};

}  // namespace lumaro::logic
