#pragma once
#include "engine/scene/RectTransform.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class FlowMultiToggle;
class GameCanvas;
class IRhythmGameTrack;
class RhythmGameAsset;
class SwayText;
class WaitForInput;

// Shows which note the song is waiting for: rings leave the note, its lane is lit, and the words above it say what to
// do with a finger, or with the mouse and the key of the lane. The lesson about early taps has its own words.
class LessonPointer final : public Component {
 public:
  void OnUpdate() override;

 private:
  void PointTo(const Interaction& note);
  void Pulse() const;
  std::string TextFor(const Interaction& note) const;

  Inject<GameController> gameController;
  Inject<GameCanvas> gameCanvas;
  Inject<IRhythmGameTrack> track;
  Inject<RhythmGameAsset> rhythmGameAsset;
  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> lanes;
  Inject<WaitForInput> waitForInput;

  Ref<SceneObject> visuals;
  Ref<RectTransform> place, plate;
  std::vector<Ref<CanvasGroup>> rings;
  Ref<SwayText> words;
  Ref<FlowMultiToggle> instructions;
  Weak<const Interaction> shown;

 public:
  using Authored = Fields<Component, &LessonPointer::visuals, &LessonPointer::place, &LessonPointer::plate,
                          &LessonPointer::rings, &LessonPointer::words, &LessonPointer::instructions>;
};

}  // namespace lumaro
