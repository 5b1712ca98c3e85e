#pragma once

namespace core {

// Random numbers that are the same on every device and on the server. Two seeds can be saved and restored.
// Draw only once in an expression, because the compiler chooses the order of two calls. See also QVRandom.
class CarryRandom {
 public:
  int GetNext();                // 0 to 2147483647
  float GetFloat();             // 0 to 0.9999, in steps of 0.0001
  int Range(int min, int max);  // below max; if min equals max, no number is drawn
  float Range(float min, float max);
  float Shake(float value, float delta);  // a random value at most delta away
  bool Chance(float probability);         // at 0 or 1, no number is drawn

  // Returns a number from a seed alone. Its lowest 16 bits are 0.
  static int GetNextFromSeed(int seed);
  static float GetFloatFromSeed(int seed);

 protected:
  int seed = 0;
  int seed2 = 0;
};

}  // namespace core
