#pragma once
#include "core/math/Color.h"
#include "core/math/Vec.h"
#include "game/rhythmgame/track/TrackSpline.h"

// The interfaces between the GameController and the visible track. All times are in seconds of the song.
namespace lumaro {

// The position of a touch on the track.
struct TrackTouchResults {
  Vec3 ScreenPosition;
  Vec3 WorldPosition;
  Vec3 Normal;
  bool OnTrack = false;                         // false: all fields except ScreenPosition are 0
  float SplineProgress = 0;                     // the position along the track; 0 is the far end
  TrackSpline::TrackSplinePoint SplinePoint{};  // the centre of the track at this position
  float DistanceFromSpline = 0;                 // world units from the centre of the track; negative to the left
};

// Lights up lanes after touches.
class IRhythmGameLanesFeedback {
 public:
  virtual ~IRhythmGameLanesFeedback() = default;
  virtual void HighlightMissLane(int laneIndex, double songTime, Color color) = 0;
  virtual void HighlightLaneTemporarily(int laneIndex, double songTime, Color color) = 0;
  // Visible until StopHighlight.
  virtual void StartLaneHighlight(int noteId, int laneIndex, double songTime, Color color) = 0;
  virtual void HighlightDynamicLane(int noteId, float laneX, double songTime, Color color) = 0;
  virtual void HighlightDynamicLanes(int noteId, float laneX, float scaleX, double songTime, Color color) = 0;
  virtual void StopHighlight(int noteId, double songTime) = 0;
  virtual void ResetHighlights() = 0;
};

class IRhythmGameTrack {
 public:
  virtual ~IRhythmGameTrack() = default;
  virtual void Tick(double songTime) = 0;
  virtual TrackTouchResults GetTouchOnTrack(Vec3 screenPosition) = 0;
  virtual IRhythmGameLanesFeedback* LanesFeedback() = 0;  // can be null
};

// The bar across the track at which notes must be hit.
class IRhythmGameAccuracyTarget {
 public:
  virtual ~IRhythmGameAccuracyTarget() = default;
  virtual void Tick(double songTime) = 0;
  virtual float PerfectZoneBarHeightInSeconds() const = 0;
  virtual void SetPerfectZoneLerpValue(float value) = 0;  // 0: below the track, 1: in its place
  virtual void SetPerfectZoneIndentLerpValue(float value) = 0;
};

// Crosses on the track that mark touches without a note. They move with the song and disappear by themselves.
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
};

}  // namespace lumaro
