#pragma once
#include "game/rhythmgame/ChangeNotifier.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

// The track has been laid out anew, or its lanes belong to another beatmap.
struct RhythmGameDataChange_Event {
  Ref<lumaro::TrackSplineData> TrackSplineData;
  Ref<lumaro::TrackSplineBeatmapData> TrackSplineBeatmapData;
  Ref<lumaro::BeatmapInstance> BeatmapInstance;
};

class IRhythmGameDataChangeListener {
 public:
  virtual ~IRhythmGameDataChangeListener() = default;
  virtual void RhythmGameDataChanged(TrackSplineData* trackSplineData, TrackSplineBeatmapData* trackSplineBeatmapData,
                                     BeatmapInstance* beatmapInstance) = 0;
};

// Tells everything that lies on the track about a new one. Before the first there are none of the three.
class RhythmGameDataChangeNotifier final
    : public ChangeNotifier<IRhythmGameDataChangeListener, RhythmGameDataChange_Event> {
 protected:
  void OnChangedEvent(const RhythmGameDataChange_Event& event) override;
  void NotifyListener(IRhythmGameDataChangeListener& listener, bool immediateNotification) override;

 private:
  RhythmGameDataChange_Event last;
};

}  // namespace lumaro
