#include "logic/profile/UserRandoms.h"

#include "logic/random/VexorRandom.h"

namespace lumaro::logic {

using Randoms = model::PlayerRandomsTO;

// In the order in which they are created and combined.
static constexpr struct {
  const char* name;
  std::int32_t Randoms::* seed;
} kSeeds[] = {
    {"songSelectorSeed", &Randoms::songSelectorSeed},
    {"questScoreSeed", &Randoms::questScoreSeed},
    {"gachaSeed", &Randoms::gachaSeed},
    {"shopSeed", &Randoms::shopSeed},
};

void UserRandoms::RandomizeAll(VexorRandom& random) {
  for (auto& kind : kSeeds) (*data).*kind.seed = random.GetNext();
}

std::int64_t UserRandoms::GetCombinedSeedForValidation() const {
  std::int64_t combined = 0, weight = 1;
  for (auto& kind : kSeeds) {
    combined += weight * ((*data).*kind.seed % 4);
    weight *= 4;
  }
  return combined;
}

std::string UserRandoms::GetProblemSeed(std::int64_t mySeeds, std::int64_t theirSeeds) {
  int shift = 0;
  for (auto& kind : kSeeds) {
    if ((mySeeds >> shift) % 4 != (theirSeeds >> shift) % 4) return kind.name;
    shift += 2;
  }
  return "UNKNOWN";
}

}  // namespace lumaro::logic
