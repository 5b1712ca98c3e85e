#pragma once
#include "game/rhythmgame/ChangeNotifier.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

// Fired when there is a new track or a new beatmap.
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

// Informs all objects on the track about a new track or beatmap. The arguments are null until the first one exists.
class RhythmGameDataChangeNotifier final
    : public ChangeNotifier<IRhythmGameDataChangeListener, RhythmGameDataChange_Event> {
 protected:
  void OnChangedEvent(const RhythmGameDataChange_Event& event) override;
  void NotifyListener(IRhythmGameDataChangeListener& listener, bool immediateNotification) override;

 private:
  RhythmGameDataChange_Event last;
};

}  // namespace lumaro
