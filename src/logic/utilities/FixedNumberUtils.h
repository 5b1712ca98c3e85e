#pragma once
#include "logic/random/VexorRandom.h"

namespace lumaro::logic {

// Arithmetic with thousandths, which gives the same results everywhere. The names of such numbers end with 3dp.
// Division by zero gives zero.
struct FixedNumberUtils {
  static int Multiply3dps(int value3dp, int multiplier3dp) { return value3dp * multiplier3dp / 1000; }
  static int MultiplyWholeWith3dp(int value, int multiplier3dp) { return value * multiplier3dp / 1000; }
  static int Divide3dps(int value3dp, int divisor3dp) { return divisor3dp == 0 ? 0 : Div(value3dp, divisor3dp) * 1000; }
  static int DivideWholeWith3dp(int value, int divisor3dp) {
    return divisor3dp == 0 ? 0 : Div(value * 1000, divisor3dp);
  }
  static bool Chance3dp(VexorRandom& random, int chance3dp) {  // at 0 or 1000, no number is drawn
    if (chance3dp < 1 || chance3dp > 999) return chance3dp > 999;
    return random.Range(0, 1000) <= chance3dp;
  }
};

}  // namespace lumaro::logic
