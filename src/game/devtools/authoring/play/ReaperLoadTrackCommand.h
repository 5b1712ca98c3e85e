/*
 * Declares the command that answers a ReaperLoadTrackEvent with a GotoRhythmGame_Event. It keeps
 * no data of its own between two tracks.
 */
#pragma once
#include "core/injection/SignalCommand.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/devtools/authoring/play/ReaperDispatch.h"
#include "logic/Systems.h"

namespace lumaro {

class FindBeatmapFromTrackName;

// Starts the song that belongs to the workstation's track.
class ReaperLoadTrackCommand final : public SignalCommand<ReaperLoadTrackEvent> {
 public:
  void Execute(const ReaperLoadTrackEvent& event) override;

 private:
  Inject<FindBeatmapFromTrackName> findBeatmapFromTrackName;
  Inject<Signal<GotoRhythmGame_Event>> gotoRhythmGame;
  Inject<logic::FeatureFlags> featureFlags;
};

}  // namespace lumaro
