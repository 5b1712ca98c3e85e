#pragma once
#include "logic/profile/BaseSubProfile.h"

namespace lumaro::logic {

class VexorRandom;

// The seeds of everything that the rules leave to chance. A rule takes the next one, makes its own generator from it
// and draws as often as it likes: the profile keeps only how many were taken, so client and server stay together.
class UserRandoms final : public Object {
 public:
  void OnInjected() override { data = EnsureRecord(profileTO->randoms, profileTO->Root()); }

  void RandomizeAll(VexorRandom& random);  // for a new player

  int GetNextRandomSongSeed() { return ++data->songSelectorSeed; }
  int GetNextRandomQuestSeed() { return ++data->questScoreSeed; }
  int GetNextRandomGachaSeed() { return ++data->gachaSeed; }
  int GetNextRandomShopSeed() { return ++data->shopSeed; }

  // The one that was taken last, to repeat a draw.
  int GetCurrentRandomSongSelectorSeed() const { return data->songSelectorSeed; }
  int GetCurrentRandomQuestScoreSeed() const { return data->questScoreSeed; }
  int GetCurrentRandomGachaSeed() const { return data->gachaSeed; }
  int GetCurrentRandomShopSeed() const { return data->shopSeed; }

  // The last digits of all four, for the header of every command.
  std::int64_t GetCombinedSeedForValidation() const;
  static std::string GetProblemSeed(std::int64_t mySeeds, std::int64_t theirSeeds);  // which one differs; a hint

 private:
  Inject<MyProfileTO> profileTO;
  Ptr<model::PlayerRandomsTO> data;
};

}  // namespace lumaro::logic
