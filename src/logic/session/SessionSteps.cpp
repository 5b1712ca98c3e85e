#include "logic/session/SessionSteps.h"

#include "logic/features/FeatureFlags.h"
#include "logic/milestones/UserStarMilestones.h"
#include "logic/rules/SubProfilesInstaller.h"
#include "logic/session/BeatmapAndSongRemovalResolver.h"
#include "logic/song/UserActiveRhythmGame.h"
#include "logic/transactions/UserTransactions.h"

namespace lumaro::logic {

using Request = commands::StartVexorSessionRequest;
using Changes = StartVexorSessionChanges;

static void ResolveBeatmapsRemoved(DiContainer& rules, const Request&, const Changes&) { rules.Create<BeatmapAndSongRemovalResolver>()->ResolveBeatmapsRemoved(); }
static void EnsureSubProfiles(DiContainer& rules, const Request&, const Changes&) { rules.Resolve<SubProfilesInstaller>()->EnsureDataExists(rules); }

static void SanitiseCompleteTransactions(DiContainer& rules, const Request&, const Changes&) {
  if (rules.Resolve<FeatureFlags>()->SanitiseCompleteTransactions()) rules.Resolve<UserTransactions>()->Cmd_SanitiseCompleteTransactions();
}

std::span<const Step<const Request&, const Changes&>> SessionSteps() {
  static constexpr Step<const Request&, const Changes&> kSteps[] = {
      ResolveBeatmapsRemoved,
      Run<&UserTransactions::Cmd_SanitiseVenueUnlockedTransactions>,
      Run<&UserStarMilestones::Cmd_OnSessionStarted>,
      EnsureSubProfiles,
      Run<&UserActiveRhythmGame::OnSessionStarted>,
      SanitiseCompleteTransactions,
  };
  return kSteps;
}

}  // namespace lumaro::logic
