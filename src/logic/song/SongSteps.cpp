#include "logic/song/SongSteps.h"

#include "logic/campaign/DeluxeBeatmaps.h"
#include "logic/gates/HardGates.h"
#include "logic/milestones/UserStarMilestones.h"
#include "logic/seasons/SeasonCmds.h"
#include "model/config/game.h"

namespace lumaro::logic {

static constexpr int kHardGated = 1519;

// Who plays for an event is never held up.
static VexorResult CheckHardGate(DiContainer& rules, const commands::RhythmGameStarted_VexorAudit& audit) {
  const HardGates& gates = *rules.Resolve<HardGates>();
  if (audit.associatedLiveOpsEvent_id != 0 || !gates.HardGateValidationEnabled() || !gates.IsUserHardGated_WithStartTimeAllowance()) return {};
  return VexorResult::CreateFail(kHardGated, Concat("Player is hard gated. Can not play more songs.", audit.song()->idLabel));
}

std::span<const SongSteps::Check<commands::RhythmGameStarted_VexorAudit>> SongSteps::BeforeStart() {
  static constexpr Check<commands::RhythmGameStarted_VexorAudit> kChecks[] = {CheckHardGate};
  return kChecks;
}

std::span<const SongSteps::Check<commands::RhythmGameEnded_VexorAudit>> SongSteps::BeforeEnd() {
  return {};
}

std::span<const Step<SongStartedData&>> SongSteps::Started() {
  static constexpr Step<SongStartedData&> kSteps[] = {Run<&HardGates::Cmd_OnPlayerStartedSong>};
  return kSteps;
}

std::span<const Step<SongCompletedData&>> SongSteps::Ended() {
  static constexpr Step<SongCompletedData&> kSteps[] = {Run<&SeasonCmds::Cmd_SongEnded>};
  return kSteps;
}

std::span<const Step<const RhythmGameEndedEvent&>> SongSteps::AfterEnd() {
  static constexpr Step<const RhythmGameEndedEvent&> kSteps[] = {
      Run<&DeluxeBeatmaps::Cmd_HandleRhythmGameEnded>,
      Run<&UserStarMilestones::Cmd_EnsureMilestoneGachaBoxesAreGenerated>,
  };
  return kSteps;
}

}  // namespace lumaro::logic
