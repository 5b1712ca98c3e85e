#pragma once
#include "core/geometry/Vec.h"
#include "engine/input/TouchSource.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class BaseSwitchHoldInteraction;

// The perfect line as it lies on the screen. ScriptedFinger and KeyboardFingers make their touches on it.
// A side is a place on the line, in world units from the middle of the track.
class PerfectLine final : public Object {
 public:
  struct Touch {
    TouchPhase phase{};
    int finger = 0;
    float side = 0;
    Vec2 swipe;            // pixels away from the line's point
    double timestamp = 0;  // ms, on the clock of TouchSource::CurrentTouchTime
  };

  // Finds the line, again if the window or the camera has changed. False: the track is not on the screen.
  bool Locate();
  Vec2 PlaceOnScreen(float side) const;  // after Locate
  void Send(const Touch& touch) const;   // after Locate

  float SideOfLane(int laneIndex) const;
  static std::optional<float> SideOfPath(const BaseSwitchHoldInteraction& note, double songTime);
  float SwipeLength() const;  // pixels; well above the length of a flick

 private:
  struct Mark {
    Vec2 screen;
    float side = 0;
    float splineProgress = 0;
  };
  bool IsStillThere(const Mark& mark) const;
  void Search();

  Inject<config::GameConfig> gameConfig;
  Inject<GameInteractionData> gameInteractionData;
  Inject<IRhythmGameTrack> trackView;
  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;

  Mark left, right;  // the two ends of the line
};

}  // namespace lumaro
