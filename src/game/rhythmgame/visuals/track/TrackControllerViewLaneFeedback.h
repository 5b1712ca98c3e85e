#pragma once
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"

namespace lumaro {

class DeviceSettings;
class TrackSplineBeatmapData;
class TrackSplineData;

// A lane that lights up: steadily while a finger is on it, or fading. Times are seconds of the song.
class TrackControllerViewLaneFeedback final : public Component {
 public:
  void SetupForLane(const TrackSplineData& trackSplineData, const TrackSplineBeatmapData& trackSplineBeatmapData,
                    int laneIndex);
  void HighlightWithColor(double songTime, Color color);  // until it is stopped
  void HighlightWithColor(double songTime, Color color, double timeToFadeOut);
  void StopHighlight(double songTime, double timeToFadeOut);
  void ResetHighlight();
  void TickVisual(double songTime);
  bool ShowingHighlight() const { return showingHighlight; }

 private:
  void Highlight(double songTime, double endTime, Color color, bool fades);

  Inject<DeviceSettings> deviceSettings;
  Ref<RhythmGameSpriteElement> laneHighlightSpriteMesh;
  float startSplineProgress = 0, endSplineProgress = 1;  // so much of the track
  double songTimeOfHighlight = 0, songTimeOfHighlightEnd = 0;
  Color highlightColor;
  bool showingHighlight = false, fadeHighlight = false;

 public:
  using Authored =
      Fields<Component, &TrackControllerViewLaneFeedback::laneHighlightSpriteMesh,
             &TrackControllerViewLaneFeedback::startSplineProgress,
             &TrackControllerViewLaneFeedback::endSplineProgress>;
};

}  // namespace lumaro
