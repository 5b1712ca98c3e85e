#include "core/random/CarryRandom.h"

#include <cmath>
#include <limits>

namespace core {

static constexpr int kLowest = std::numeric_limits<int>::min();

// The arithmetic wraps around at 32 bits, and the shift keeps the sign.
static int Step(int factor, int seed) { return factor * (seed & 0xFFFF) + (seed >> 16); }

// Converts to float first: numbers above 2^24 are rounded, in the same way on every machine.
static float UnitValue(int number) { return std::fmod(float(number), 10000.0f) / 10000.0f; }

int CarryRandom::GetNext() {
  for (;;) {
    seed = Step(36969, seed);
    seed2 = Step(18000, seed2);
    int number = (seed << 16) + seed2;
    if (number != kLowest) return number < 0 ? -number : number;
  }
}

float CarryRandom::GetFloat() { return UnitValue(GetNext()); }

int CarryRandom::Range(int min, int max) {
  int width = max - min;
  if (width == 0) return min;
  return min + GetNext() % width;
}

float CarryRandom::Range(float min, float max) {
  float width = max - min;
  return width * GetFloat() + min;
}

float CarryRandom::Shake(float value, float delta) { return ((delta + delta) * GetFloat() - delta) + value; }

bool CarryRandom::Chance(float probability) {
  if (probability >= 1) return true;
  if (probability <= 0) return false;
  return GetFloat() <= probability;
}

int CarryRandom::GetNextFromSeed(int seed) {
  int number = Step(36969, seed) << 16;
  return number < 0 ? -number : number;
}

float CarryRandom::GetFloatFromSeed(int seed) { return UnitValue(GetNextFromSeed(seed)); }

}  // namespace core
