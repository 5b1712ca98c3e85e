/*
 * Turns a track name from the workstation into a game start: it finds the beatmap, builds a setup
 * for it and dispatches the change from the menus to the game.
 */
#include "game/devtools/authoring/play/ReaperLoadTrackCommand.h"

#include "engine/input/TouchDevice.h"
#include "game/devtools/authoring/play/BeatmappingGameFlowListener.h"
#include "game/devtools/authoring/play/FindBeatmapFromTrackName.h"

namespace lumaro {

void ReaperLoadTrackCommand::Execute(const ReaperLoadTrackEvent& event) {
  Logger::InfoCh("Reaper", "reaperLoadTrackEvent ", event.TrackName);
  config::BeatmapTemplate* beatmap = findBeatmapFromTrackName->GetBeatmap(event.TrackName);
  // Without a beatmap nothing is dispatched, so the game stays where it is.
  if (!beatmap) return;
  const Ref<logic::GameSetup> setup = logic::GameSetup::CreateForTopOfFunnel(beatmap, featureFlags.get());
  if (!TouchDevice::IsTouchedByFingers()) setup->Behaviour = logic::GameSetup::GameBehaviour::AutoStart;
  setup->GameOverFlowType = TypeOf<BeatmappingGameFlowListener>();
  gotoRhythmGame->Dispatch({setup, eGotoRhythmGameType::MainMenuToGame});
}

}  // namespace lumaro
