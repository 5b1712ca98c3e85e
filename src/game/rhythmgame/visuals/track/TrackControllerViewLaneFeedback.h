#pragma once
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"

namespace lumaro {

class DeveloperSettings;
class TrackSplineBeatmapData;
class TrackSplineData;

// Lights up a lane, either while a finger is on it or with a fade-out. Times are in seconds of the song.
class TrackControllerViewLaneFeedback final : public Component {
 public:
  void SetupForLane(const TrackSplineData& trackSplineData, const TrackSplineBeatmapData& trackSplineBeatmapData,
                    int laneIndex);
  void HighlightWithColor(double songTime, Color color);  // stays until StopHighlight
  void HighlightWithColor(double songTime, Color color, double timeToFadeOut);
  void StopHighlight(double songTime, double timeToFadeOut);
  void ResetHighlight();
  void TickVisual(double songTime);
  bool ShowingHighlight() const { return showingHighlight; }

 private:
  void Highlight(double songTime, double endTime, Color color, bool fades);
  void ShowAt(double songTime);

  Inject<DeveloperSettings> developerSettings;
  Ref<RhythmGameSpriteElement> laneHighlightSpriteMesh;
  float startSplineProgress = 0, endSplineProgress = 1;  // the part of the track that is lit
  double songTimeOfHighlight = 0, songTimeOfHighlightEnd = 0, songTimeOfTick = 0;
  Color highlightColor;
  bool showingHighlight = false, fadeHighlight = false;

 public:
  using Authored =
      Fields<Component, &TrackControllerViewLaneFeedback::laneHighlightSpriteMesh,
             &TrackControllerViewLaneFeedback::startSplineProgress,
             &TrackControllerViewLaneFeedback::endSplineProgress>;
};

}  // namespace lumaro
