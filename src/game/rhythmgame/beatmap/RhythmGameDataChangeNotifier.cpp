/*
 * Keeps the latest event and hands its three parts to the listeners as plain pointers.
 */
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"

#include "game/rhythmgame/beatmap/BeatmapInstance.h"

namespace lumaro {

void RhythmGameDataChangeNotifier::OnChangedEvent(const RhythmGameDataChange_Event& event) {
  // Stored first, because NotifyListener takes its arguments from here.
  last = event;
  NotifyAllListeners();
}

void RhythmGameDataChangeNotifier::NotifyListener(IRhythmGameDataChangeListener& listener, bool) {
  listener.RhythmGameDataChanged(
      last.TrackSplineData.get(), last.TrackSplineBeatmapData.get(), last.BeatmapInstance.get());
}

}  // namespace lumaro
