#pragma once
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"
#include "game/rhythmgame/visuals/TimeBasedTweener.h"
#include "game/rhythmgame/visuals/elements/RhythmGameMeshElement.h"

namespace lumaro {

// The arrow on a note with a flick. After the flick, it flies away in its direction. It is a member of the note's
// visual.
class FlickArrow final : public ITimeBasedTweenerChangeListener {
 public:
  void Initialise(RhythmGameMaterialProvider& materials);
  struct Shape {
    float noteWidth = 0, bodyHeight = 0, hazeHeight = 0;
    float angleInDegrees = 0;  // clockwise; 0 is forwards
    float sideOffset = 0;      // from the centre of the note's lane
    Ref<Material> haze;
  };
  void SetShape(const Shape& shape);

  void Show(float distanceFromNote);  // the distance is measured along the track
  void MoveTo(float distanceFromNote);
  void FlyOff(double songTime, float trackWidth);
  void Tick(double songTime) { tweener.Tick(songTime); }
  void ReleaseFromSongTime() { tweener.SetTimeType(TimeBasedTweener::eTimeType::SystemTime); }
  bool HasFlownOff() const { return !tweener.Active(); }  // also true if it has not been flicked

  void SetAlpha(float alphaOfNote);
  void ShowLight(bool shown) { arrowHazeSplineMesh->SetShown(shown); }
  void TurnBlack() { arrowSplineMesh->SetColor({0, 0, 0, arrowSplineMesh->Alpha()}); }  // until the next Show()
  void TintLight(Color color) { arrowHazeSplineMesh->TintMaterial(color); }

  void TimeBasedTweenerChanged(TimeBasedTweener&, float progress, float value) override;
  void TimeBasedTweenerComplete(TimeBasedTweener&) override {}

 private:
  void Place();

  Ref<RhythmGameMeshElement> arrowSplineMesh, arrowHazeSplineMesh;
  RhythmGameMaterialProvider* materials = nullptr;
  TimeBasedTweener tweener{*this};
  Vec3 direction;
  float distance = 0, sideOffset = 0, flightLength = 0, flown = 0, noteAlpha = 1;

 public:
  using Authored = Fields<void, &FlickArrow::arrowSplineMesh, &FlickArrow::arrowHazeSplineMesh>;
};

}  // namespace lumaro
