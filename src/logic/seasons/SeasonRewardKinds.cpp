#include "logic/rewards/RewardSystem.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/seasons/SeasonKinds.h"

namespace lumaro::logic {

using namespace config;

static RewardKind SeasonSong() {
  RewardKindOf<SeasonSongRewardTemplate> kind;
  kind.give = [](auto&, RewardSystem& rules, auto& grant) {
    rules.Ask<SeasonCmds>().Cmd_ClaimSeasonSongReward(&grant.transaction, grant.parentStep);
  };
  kind.hasContent = [](auto&, RewardSystem& rules) { return rules.Ask<SeasonCmds>().HasSeasonSongToGive(); };
  kind.entryKey = [](auto&) { return &SeasonSongRewardTemplate::info; };
  return kind;
}

static RewardKind SeasonLevels() {
  RewardKindOf<SeasonLevelRewardTemplate> kind;
  kind.give = [](auto& levels, RewardSystem& rules, auto& grant) {
    rules.Ask<SeasonCmds>().Cmd_AddSeasonLevels(levels.NumLevels, &grant.transaction, grant.parentStep);
  };
  return kind;
}

static RewardKind SeasonPass() {
  RewardKindOf<SeasonPremiumPassRewardTemplate> kind;
  kind.give = [](auto& pass, RewardSystem& rules, auto& grant) {
    rules.Ask<SeasonCmds>().Cmd_ClaimPremiumPass(pass, &grant.transaction, grant.parentStep, grant.source);
  };
  return kind;
}

std::vector<RewardKind> SeasonRewardKinds() { return {SeasonSong(), SeasonLevels(), SeasonPass()}; }

}  // namespace lumaro::logic
