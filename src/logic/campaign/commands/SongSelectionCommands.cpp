/*
 * Applies the player's song choices: the selected song, the starter song and the liked songs. Each
 * Execute method checks its input with Require before it changes state, and reports success at the
 * end. The code after a Require relies on its condition, so a failed one must not return here.
 */
#include "logic/campaign/commands/SongSelectionCommands.h"

#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/boxes/UserCampaignGachaBoxSlots.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/Require.h"
#include "logic/profile/FrontendStateData.h"

namespace lumaro::logic {

VexorResult SetSelectedSong_VexorAuditCmd::Execute(const commands::SetSelectedSong_VexorAudit& audit) {
  config::BeatmapTemplate* song = audit.song();
  // This has to come first, because the next check reads song->idLabel for its message.
  Require(song, ErrorCodes::NullRef, "Song is null");
  Require(beatmaps->IsOwned(song), ErrorCodes::SongNotOwned, "Song not owned ", song->idLabel);
  frontend->SetSelectedBeatmap(song);
  frontend->Data().lastSongSelectionSourceType = audit.songSelectionSourceType;
  return VexorResult::CreateSuccess();
}

VexorResult SelectFtueStarterSong_VexorAuditCmd::Execute(const commands::SelectFtueStarterSong_VexorAudit& audit) {
  Require(audit.Beatmap(), ErrorCodes::NullObject, "audit.Beatmap is null.");
  // The song is chosen before both refreshes, so that they already work with the new choice.
  beatmaps->Cmd_SelectFtueBeatmap(audit.Beatmap());
  gachaBoxes->Cmd_RefreshNextGachaBox();
  slots->Cmd_RefreshNextGachaBox();
  return VexorResult::CreateSuccess();
}

VexorResult UpdateLikedBeatmaps_VexorAuditCmd::Execute(const commands::UpdateLikedBeatmaps_VexorAudit& audit) {
  Require(
      !audit.toAdd_id.empty() || !audit.toRemove_id.empty(), ErrorCodes::NullObject, "No entries to add or remove.");
  const std::vector<BeatmapTemplate*> toAdd = audit.toAdd(), toRemove = audit.toRemove();
  // An id without a template makes the resolved list shorter. With three ids and two templates,
  // the command stops before the update.
  Require(toAdd.size() == audit.toAdd_id.size(), ErrorCodes::LikedBeatmapsAddingFailed,
          "Tried to add a null beatmap template.");
  Require(toRemove.size() == audit.toRemove_id.size(), ErrorCodes::LikedBeatmapsRemovingFailed,
          "Tried to remove a null beatmap template.");
  auto updated = likedBeatmaps->Cmd_UpdateLikedBeatmaps(toAdd, toRemove);
  // The update reports adding and removing separately, so each has its own error code.
  Require(updated.AddWasSuccess(), ErrorCodes::LikedBeatmapsAddingFailed, updated.GetAddFailureMessage());
  Require(updated.RemoveWasSuccess(), ErrorCodes::LikedBeatmapsRemovingFailed, updated.GetRemoveFailureMessage());
  // Listeners hear of the change only after both parts have succeeded.
  events->Dispatch(LikedBeatmapsUpdatedEvent{int(audit.toAdd_id.size()), int(audit.toRemove_id.size())});
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
