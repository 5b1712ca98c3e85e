#pragma once
#include "engine/EngineClasses.h"

namespace lumaro {

class TrackSplineData;

enum class TrackGenerationTimingType { TimeForTravel, BeatsPerHeight, SpeedForTravel };

// Lays a track out for the screen at hand, and says how notes move on it.
class ITrackCreator {
 public:
  virtual ~ITrackCreator() = default;
  // none: the song's
  virtual void PopulateTrackSplineData(TrackSplineData& trackSplineData, const Ref<Camera>& camera = {}) = 0;
  virtual float InteractionVisualAreaHeightToWidthRatio() const = 0;  // of a note, to the width of its lane
  virtual TrackGenerationTimingType TimingType() const = 0;
  virtual float NumberOfBeatsBetweenVisibleAndPerfect() const = 0;  // for BeatsPerHeight
  virtual float SpeedOfMovement() const = 0;                        // for SpeedForTravel: world units a second
};

}  // namespace lumaro
