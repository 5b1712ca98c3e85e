#pragma once

namespace core {

// Draws that come out the same on every device and on the server, from two seeds that can be kept and restored.
// One draw per statement: the order of two in one expression is the compiler's. Read on at QVRandom.
class CarryRandom {
 public:
  int GetNext();                // 0 to 2147483647
  float GetFloat();             // 0 to 0.9999, in steps of 0.0001
  int Range(int min, int max);  // below max; equal limits draw nothing
  float Range(float min, float max);
  float Shake(float value, float delta);  // up to delta away from the value
  bool Chance(float probability);         // a certain outcome draws nothing

  // A value straight from a seed; its lowest 16 bits are 0.
  static int GetNextFromSeed(int seed);
  static float GetFloatFromSeed(int seed);

 protected:
  int seed = 0;
  int seed2 = 0;
};

}  // namespace core
