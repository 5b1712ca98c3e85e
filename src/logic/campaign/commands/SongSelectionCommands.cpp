#include "logic/campaign/commands/SongSelectionCommands.h"

#include "logic/boxes/GachaBoxSystem.h"
#include "logic/boxes/UserCampaignGachaBoxSlots.h"
#include "logic/campaign/LikedBeatmapsSystem.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/UserBeatmaps.h"

namespace lumaro::logic {

VexorResult SetSelectedSong_VexorAuditCmd::Execute(const commands::SetSelectedSong_VexorAudit& audit) {
  config::BeatmapTemplate* song = audit.song();
  if (!song) return VexorResult::CreateFail(ErrorCodes::NullRef, "Song is null");
  if (!beatmaps->IsOwned(song))
    return VexorResult::CreateFail(ErrorCodes::SongNotOwned, Concat("Song not owned ", song->idLabel));
  frontend->SetSelectedBeatmap(song);
  frontend->Data().lastSongSelectionSourceType = audit.songSelectionSourceType;
  return VexorResult::CreateSuccess();
}

VexorResult SelectFtueStarterSong_VexorAuditCmd::Execute(const commands::SelectFtueStarterSong_VexorAudit& audit) {
  if (!audit.Beatmap()) return VexorResult::CreateFail(ErrorCodes::NullObject, "audit.Beatmap is null.");
  beatmaps->Cmd_SelectFtueBeatmap(audit.Beatmap());
  gachaBoxes->Cmd_RefreshNextGachaBox();
  slots->Cmd_RefreshNextGachaBox();
  return VexorResult::CreateSuccess();
}

VexorResult UpdateLikedBeatmaps_VexorAuditCmd::Execute(const commands::UpdateLikedBeatmaps_VexorAudit& audit) {
  if (audit.toAdd_id.empty() && audit.toRemove_id.empty())
    return VexorResult::CreateFail(ErrorCodes::NullObject, "No entries to add or remove.");
  auto updated = likedBeatmaps->Cmd_UpdateLikedBeatmaps(audit.toAdd(), audit.toRemove());
  if (!updated.AddWasSuccess())
    return VexorResult::CreateFail(ErrorCodes::LikedBeatmapsAddingFailed, updated.GetAddFailureMessage());
  if (!updated.RemoveWasSuccess())
    return VexorResult::CreateFail(ErrorCodes::LikedBeatmapsRemovingFailed, updated.GetRemoveFailureMessage());
  events->Dispatch(LikedBeatmapsUpdatedEvent{int(audit.toAdd_id.size()), int(audit.toRemove_id.size())});
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
