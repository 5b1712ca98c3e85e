#pragma once
#include <array>
#include <span>
#include <vector>

#include "core/collections/ListChanges.h"
#include "core/random/CarryRandom.h"

namespace core {

// A random generator for names, times and choices. The same seed gives the same numbers on every device.
class QVRandom : public CarryRandom {
 public:
  // Restores a saved State. One number alone is a seed. An empty list means seed 1, with its own second half.
  explicit QVRandom(std::span<const int> state);
  explicit QVRandom(int newSeed) { SetSeed(newSeed); }
  void SetSeed(int newSeed);  // 0 counts as 1

  std::array<int, 2> State() const { return {seed, seed2}; }
  void SetState(std::span<const int> state);  // with fewer than two numbers, logs an error and changes nothing

  template <class T>
  T PickOne(const std::vector<T>& list) {
    return list.empty() ? T() : list[Range(0, static_cast<int>(list.size()))];
  }

  static QVRandom& Shared();  // differs at each start; for choices that need not repeat
};

template <class T>
T PickOne(const std::vector<T>& source) {
  return PickOne(source, QVRandom::Shared());
}
template <class T>
void Shuffle(std::vector<T>& list) {
  Shuffle(list, QVRandom::Shared());
}

}  // namespace core
