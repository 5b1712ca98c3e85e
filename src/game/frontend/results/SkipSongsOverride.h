#pragma once
#include "game/ui/motion/chain/BaseChainStep.h"
#include "logic/Systems.h"
#include "model/config/game.fwd.h"

namespace lumaro {

// Allows the player to skip the results of a song when the content's skippableSongResultsRequirement is met. They must
// have been shown for some seconds.
class SkipSongsOverride final : public SkipChainOverride {
 public:
  bool CanSkip() override;

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::Requirements> requirements;
  float seconds = 0;
  std::optional<double> firstAsked;  // real seconds since the start of the app

 public:
  using Authored = Fields<SkipChainOverride, &SkipSongsOverride::seconds>;
};

}  // namespace lumaro
