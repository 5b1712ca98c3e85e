#pragma once
#include "core/geometry/Color.h"
#include "core/geometry/Vec.h"
#include "game/rhythmgame/track/TrackSpline.h"

// What the game controller asks of the track that is seen. All times are seconds of the song.
namespace lumaro {

// Where a finger is on the track.
struct TrackTouchResults {
  Vec3 ScreenPosition;
  Vec3 WorldPosition;
  Vec3 Normal;
  bool OnTrack = false;                         // false: everything but ScreenPosition is zero
  float SplineProgress = 0;                     // along the track: 0 at its far end
  TrackSpline::TrackSplinePoint SplinePoint{};  // in the middle of the track there
  float DistanceFromSpline = 0;                 // world units from the middle of the track, negative to the left
};

// Lights up lanes in answer to touches.
class IRhythmGameLanesFeedback {
 public:
  virtual ~IRhythmGameLanesFeedback() = default;
  virtual void HighlightMissLane(int laneIndex, double songTime, Color color) = 0;
  virtual void HighlightLaneTemporarily(int laneIndex, double songTime, Color color) = 0;
  virtual void StartLaneHighlight(int touchId, int laneIndex, double songTime, Color color) = 0;  // until StopHighlight
  virtual void HighlightDynamicLane(int touchId, float laneX, double songTime, Color color) = 0;
  virtual void HighlightDynamicLanes(int touchId, float laneX, float scaleX, double songTime, Color color) = 0;
  virtual void StopHighlight(int touchId, double songTime) = 0;
  virtual void ResetHighlights() = 0;
};

class IRhythmGameTrack {
 public:
  virtual ~IRhythmGameTrack() = default;
  virtual void Tick(double songTime) = 0;
  virtual TrackTouchResults GetTouchOnTrack(Vec3 screenPosition) = 0;
  virtual IRhythmGameLanesFeedback* LanesFeedback() = 0;  // may be none
};

// The bar across the track where notes are due.
class IRhythmGameAccuracyTarget {
 public:
  virtual ~IRhythmGameAccuracyTarget() = default;
  virtual void Tick(double songTime) = 0;
  virtual float PerfectZoneBarHeightInSeconds() const = 0;
  virtual void SetPerfectZoneLerpValue(float value) = 0;  // 0: below the track, 1: in its place
  virtual void SetPerfectZoneIndentLerpValue(float value) = 0;
};

// Crosses on the track where a touch hit nothing. They travel with the song and end by themselves.
class IRhythmGameMissMarkers {
 public:
  virtual ~IRhythmGameMissMarkers() = default;
  virtual void Show(double songTimeAtMiss, double songTimeOfMissedInteraction, float offsetFromSpline,
                    float travelTimeModifier) = 0;
  virtual void Tick(double songTime) = 0;
  virtual void Reset() = 0;
};

class IRhythmGameBeatLines {
 public:
  virtual ~IRhythmGameBeatLines() = default;
  virtual void Tick(double songTime) = 0;
  virtual void Reset() = 0;
};

}  // namespace lumaro
