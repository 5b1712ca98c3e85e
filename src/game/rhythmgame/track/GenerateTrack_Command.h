#pragma once
#include "core/injection/SignalCommand.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"

namespace lumaro {

class ITrackCreator;

struct GenerateTrack_Event {
  Ref<ITrackCreator> TrackCreator;
  Ref<lumaro::BeatmapInstance> BeatmapInstance;
};

// Creates the track for a beatmap and informs all objects on it.
class GenerateTrack_Command final : public SignalCommand<GenerateTrack_Event> {
 public:
  void Execute(const GenerateTrack_Event& event) override;

 private:
  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Inject<Signal<RhythmGameDataChange_Event>> rhythmGameDataChange;
};

}  // namespace lumaro
