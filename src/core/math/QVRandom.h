#pragma once
#include <array>
#include <span>
#include <vector>

#include "core/math/CarryRandom.h"

namespace core {

// The same seed gives the same names, times and choices on every device.
class QVRandom : public CarryRandom {
 public:
  // From a saved State. A single number is a seed, and nothing at all the seed 1 with its own second half.
  explicit QVRandom(std::span<const int> state);
  explicit QVRandom(int newSeed) { SetSeed(newSeed); }
  void SetSeed(int newSeed);  // 0 counts as 1

  std::array<int, 2> State() const { return {seed, seed2}; }
  void SetState(std::span<const int> state);  // fewer than two numbers: an error in the log, and nothing changes

  template <class T>
  T PickOne(const std::vector<T>& list) {
    return list.empty() ? T() : list[Range(0, static_cast<int>(list.size()))];
  }

  static QVRandom& Shared();  // for what need not be repeated: another sequence at each start
};

}  // namespace core
