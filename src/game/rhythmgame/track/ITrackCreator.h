#pragma once
#include "engine/EngineClasses.h"

namespace lumaro {

class TrackSplineData;

enum class TrackGenerationTimingType { TimeForTravel, BeatsPerHeight, SpeedForTravel };

// Calculates the track for the current screen, and defines the speed of the notes.
class ITrackCreator {
 public:
  virtual ~ITrackCreator() = default;
  // Without a camera, it uses the one of the song.
  virtual void PopulateTrackSplineData(TrackSplineData& trackSplineData, const Ref<Camera>& camera = {}) = 0;
  // Changes the width of the camera's view, so that an existing track covers the same share of a screen whose size has
  // changed. The track itself must stay as it is during a song, because the times of its notes depend on it.
  virtual void FitCameraToTrack(const TrackSplineData& trackSplineData, Camera& camera) const {}
  // The height of a note relative to the width of its lane.
  virtual float InteractionVisualAreaHeightToWidthRatio() const = 0;
  virtual TrackGenerationTimingType TimingType() const = 0;
  virtual float NumberOfBeatsBetweenVisibleAndPerfect() const = 0;  // used by BeatsPerHeight
  virtual float SpeedOfMovement() const = 0;                        // used by SpeedForTravel; world units per second
};

}  // namespace lumaro
