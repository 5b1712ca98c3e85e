#pragma once
#include "game/rhythmgame/notes/RhythmGameSpline.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineMeshFactory.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineVisual.h"

namespace lumaro {

class BaseSwitchHoldInteraction;

// Calculates the sections of a ribbon for the current frame. The ribbon starts under the finger, or at the start of the
// path if nobody holds it. Most sections are used for visible curves.
class RhythmGameSplineVisualBuilder final {
 public:
  RhythmGameSplineVisualBuilder(RhythmGameSplineVisual& visual, const BaseSwitchHoldInteraction& note,
                                const RhythmGameSpline& path)
      : visual(visual), note(note), path(path) {}
  void BuildSplineMesh(double songTime, double touchSplineTime);

 private:
  using Position = RhythmGameSplinePosition;

  void LayHead(const Position& head, const Position& start);
  void LayMiddle(const Position& start, const Position& end, double songTime);
  float SectionWeight(const RhythmGameSplineSection& section, double timeOfViewsEdge) const;

  Position At(double time) const { return *path.CreatePositionAtTime(time); }
  Position Moved(const Position& from, float lanes) const;
  RibbonCut CutAt(const RhythmGameSplinePoint& point) const;

  RhythmGameSplineVisual& visual;
  const BaseSwitchHoldInteraction& note;
  const RhythmGameSpline& path;
};

}  // namespace lumaro
