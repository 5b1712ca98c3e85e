/*
 * Lays out the track first, because the lane and time data of the beatmap are calculated from it.
 * The signal comes last, so its receivers find both filled.
 */
#include "game/rhythmgame/track/GenerateTrack_Command.h"

#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/track/ITrackCreator.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

namespace lumaro {

void GenerateTrack_Command::Execute(const GenerateTrack_Event& event) {
  event.TrackCreator->PopulateTrackSplineData(*trackSplineData);
  trackSplineBeatmapData->PopulateTrackSplineBeatmapData(*trackSplineData, *event.BeatmapInstance);
  rhythmGameDataChange->Dispatch({trackSplineData.get(), trackSplineBeatmapData.get(), event.BeatmapInstance});
}

}  // namespace lumaro
