#include "game/devtools/authoring/play/ReaperDispatch.h"

#include "game/devtools/authoring/link/ReaperInstruction.h"
#include "game/devtools/authoring/link/ReaperInstructionCache.h"
#include "game/rhythmgame/play/GameController.h"

namespace lumaro {

bool ReaperLoadBeatmapDispatch::Dispatch(const std::string& instruction) {
  if (ReaperInstruction::CodeOf(instruction) != ReaperInstruction::REAPER_COMMAND_TRACK_NAME) {
    // Removes the instructions before the next track name. They belong to no song, and would keep the track from
    // loading.
    reaperInstructionCache->RemoveAllBeforeTrackName();
    return false;
  }
  reaperLoadTrackEvent->Dispatch({ReaperInstruction::GetString(instruction)});
  return true;
}

bool ReaperGameStartDispatch::Dispatch(const std::string& instruction) {
  // Waits for the song's start, because the start pauses the music for the workstation.
  if (!gameController->HasSongStarted()) return false;
  const std::string_view code = ReaperInstruction::CodeOf(instruction);
  if (code == ReaperInstruction::REAPER_COMMAND_PLAY) {
    reaperPlaySignal->Dispatch(ReaperInstruction::GetFloat(instruction));
  } else if (code == ReaperInstruction::REAPER_COMMAND_STOP) {
    reaperStopSignal->Dispatch(ReaperInstruction::GetFloat(instruction));
  } else if (code == ReaperInstruction::REAPER_COMMAND_BEATMAP_CHANGED) {
    beatmapChangedEvent->Dispatch({ReaperInstruction::GetBeatmapText(instruction)});
  } else if (code != ReaperInstruction::REAPER_COMMAND_TRACK_NAME) {
    reaperScrubSignal->Dispatch(ReaperInstruction::GetFloat(instruction));
  }
  return true;
}

}  // namespace lumaro
