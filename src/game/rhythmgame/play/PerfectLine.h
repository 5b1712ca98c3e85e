#pragma once
#include "core/math/Vec.h"
#include "engine/input/TouchSource.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class BaseSwitchHoldInteraction;

// The position of the perfect line on the screen. ScriptedFinger and KeyboardFingers use it for their touches. "side"
// is a position on the line, in world units from the centre of the track.
class PerfectLine final : public Object {
 public:
  struct Touch {
    TouchPhase phase{};
    int finger = 0;
    float side = 0;
    Vec2 swipe;            // in pixels, from the position on the line
    double timestamp = 0;  // milliseconds, like TouchSource::CurrentTouchTime
  };

  // Must be called before the next two functions. Searches for the line again if the window or the camera has changed.
  // Returns false if the track is not visible.
  bool Locate();
  Vec2 PlaceOnScreen(float side) const;
  void Send(const Touch& touch) const;

  float SideOfLane(int laneIndex) const;
  static std::optional<float> SideOfPath(const BaseSwitchHoldInteraction& note, double songTime);
  float SwipeLength() const;  // pixels; longer than the minimum for a flick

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
