#include "logic/song/SongSteps.h"

#include "logic/ads/BonusCardsSystem.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/seasons/SeasonCmds.h"
#include "model/config/game.h"
#include "model/vantor.commands/song.h"

namespace lumaro::logic {

// The gate does not apply to a play for an event.
static VexorResult CheckHardGate(DiContainer& rules, const commands::RhythmGameStarted_VexorAudit& audit) {
  const HardGates& gates = *rules.Resolve<HardGates>();
  if (audit.associatedLiveOpsEvent() || !gates.HardGateValidationEnabled() ||
      !gates.IsUserHardGated_WithStartTimeAllowance())
    return {};
  return VexorResult::CreateFail(
      ErrorCodes::HardGated, Concat("Player is hard gated. Can not play more songs.", audit.song()->idLabel));
}

static VexorResult CheckSong(DiContainer&, const commands::RhythmGameStarted_VexorAudit& audit) {
  const config::BeatmapTemplate& beatmap = *audit.song();
  if (beatmap.Song()) return {};
  const std::string id = beatmap.Song_id ? std::to_string(beatmap.Song_id) : "";
  return VexorResult::CreateFail(ErrorCodes::NullObject, "audit.song.Song is null " + id);
}

// A song for an event can only start while the event runs.
static VexorResult CheckEventToStart(DiContainer& rules, const commands::RhythmGameStarted_VexorAudit& audit) {
  const BaseLiveOpsEventTemplate* wanted = audit.associatedLiveOpsEvent();
  if (!wanted) return {};
  const LiveOpsEvent* event = rules.Resolve<UserLiveOpsEvents>()->Find(wanted);
  return event ? event->CanStartSong(*audit.song())
               : VexorResult::CreateFail(
                     ErrorCodes::LiveOpsEvent_NotActive,
                     Concat("Event game ", wanted->idLabel, " is not active to start song ", audit.song()->idLabel));
}

static void TellEventOfStart(DiContainer& rules, SongStartedData& play) {
  LiveOpsEvent* event = rules.Resolve<UserLiveOpsEvents>()->Find(play.StartAudit->associatedLiveOpsEvent());
  if (!event) return;
  event->Cmd_OnSongStarted(play);
  event->AddAnalytics(*play.BeatmapStartAnalyticEvent);
}
static void TellEventOfEnd(DiContainer& rules, SongCompletedData& play) {
  if (!play.Event) return;
  play.Event->Cmd_OnSongEnded(play);
  play.Event->AddAnalytics(*play.BeatmapEndAnalyticEvent);
}
// A song that the player leaves does not count. Neither does a failed one, because its result is the same.
static void CountForBonusCards(DiContainer& rules, SongCompletedData& play) {
  const bool isFinished = play.Data->resultType == commands::SongResultType::TotallyComplete;
  if (isFinished && play.Data->videoAdSystemActive) rules.Resolve<BonusCardsSystem>()->Cmd_SongEnded();
}
static void StartAdTotaliser(DiContainer& rules, SongCompletedData&) {
  rules.Resolve<AdTotaliserSystem>()->Cmd_SongEnded();
}

std::span<const SongSteps::Check> SongSteps::BeforeStart() {
  static constexpr Check kChecks[] = {CheckHardGate, CheckSong, CheckEventToStart};
  return kChecks;
}

std::span<const Step<SongStartedData&>> SongSteps::Started() {
  static constexpr Step<SongStartedData&> kSteps[] = {Run<&HardGates::Cmd_OnPlayerStartedSong>, TellEventOfStart};
  return kSteps;
}

std::span<const Step<SongCompletedData&>> SongSteps::Ended() {
  static constexpr Step<SongCompletedData&> kSteps[] = {
      TellEventOfEnd, Run<&SeasonCmds::Cmd_SongEnded>, StartAdTotaliser, CountForBonusCards};
  return kSteps;
}

std::span<const Step<const RhythmGameEndedEvent&>> SongSteps::AfterEnd() {
  static constexpr Step<const RhythmGameEndedEvent&> kSteps[] = {
      Run<&CasesSystem::ClearCaches>,  // this play's stars and grades may count for a case
      Run<&DeluxeBeatmaps::Cmd_HandleRhythmGameEnded>,
      Run<&StarMilestonesSystem::Cmd_EnsureMilestoneGachaBoxesAreGenerated>,
  };
  return kSteps;
}

}  // namespace lumaro::logic
