#pragma once
#include "logic/profile/BaseSubProfile.h"

namespace lumaro::logic {

class VexorRandom;

// The seeds for all random choices of the rules. A rule takes the next seed, creates its own generator with it, and
// draws any amount of numbers. The profile stores only the seeds, so client and server always draw the same numbers.
class UserRandoms final : public Object {
 public:
  void OnInjected() override { data = EnsureRecord(profileTO->randoms, profileTO->Root()); }

  void RandomizeAll(VexorRandom& random);  // for a new player

  int GetNextRandomSongSeed() { return ++data->songSelectorSeed; }
  int GetNextRandomQuestSeed() { return ++data->questScoreSeed; }
  int GetNextRandomGachaSeed() { return ++data->gachaSeed; }
  int GetNextRandomShopSeed() { return ++data->shopSeed; }

  // The last used seed, to repeat a draw.
  int GetCurrentRandomSongSelectorSeed() const { return data->songSelectorSeed; }
  int GetCurrentRandomQuestScoreSeed() const { return data->questScoreSeed; }
  int GetCurrentRandomGachaSeed() const { return data->gachaSeed; }
  int GetCurrentRandomShopSeed() const { return data->shopSeed; }

  // Combines the last digits of all four seeds, for the header of every command.
  std::int64_t GetCombinedSeedForValidation() const;
  // Names the different seed, to help with errors.
  static std::string GetProblemSeed(std::int64_t mySeeds, std::int64_t theirSeeds);

 private:
  Inject<MyProfileTO> profileTO;
  Ptr<model::PlayerRandomsTO> data;
};

}  // namespace lumaro::logic
