/*
 * Declares the owner of the left and right flames, which turns intensity levels into a place on
 * the track. The level data gives the target, the tweener moves towards it in each update, and the
 * parent object carries both meshes. The current level is kept between songs, so that a new track
 * can start at the right place.
 */
#pragma once
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/rhythmgame/surroundings/TrackFlameMesh.h"
#include "game/rhythmgame/surroundings/TrackSideAccessory.h"
#include "game/rhythmgame/visuals/TimeBasedTweener.h"

namespace lumaro {

class VantorFeatureScaling;

// Flames on both sides of the track. With a higher visual intensity, they reach further from the player.
class TrackSideFlames final
    : public TrackSideAccessory,
      public IVisualIntensityChangeListener,
      public IRhythmGameDataChangeListener,
      public ITimeBasedTweenerChangeListener {
 public:
  struct IntensityLevelLevelData {
    int IntensityLevel = 0;
    float TrackProgress = 0;  // 0: along the whole track, 1: below the screen
    float ColorStrength = 0, FlickerSpeed = 0;
    using Authored = Fields<void, &IntensityLevelLevelData::IntensityLevel, &IntensityLevelLevelData::TrackProgress,
                            &IntensityLevelLevelData::ColorStrength, &IntensityLevelLevelData::FlickerSpeed>;
  };

  void Initialise() override;
  void OnInjected() override;
  // Advances the tween, which calls back into TimeBasedTweenerChanged and so into MoveTo.
  void OnUpdate() override { climb.Tick(0); }
  void VisualIntensityChanged(int intensityLevel, bool instant) override;
  void RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance* beatmap) override;
  void TimeBasedTweenerChanged(TimeBasedTweener&, float, float progress) override { MoveTo(progress); }
  void TimeBasedTweenerComplete(TimeBasedTweener&) override {}

 private:
  // Returns null for a level without an entry. The pointer leads into intensityLevels.
  const IntensityLevelLevelData* DataFor(int intensityLevel) const;
  // Remembers the progress even when there is no track or parent to move yet.
  void MoveTo(float progress);

  Inject<VisualIntensityChangeNotifier> visualIntensityChangeNotifier;
  Inject<VantorFeatureScaling> featureScaling;
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;

  float intensityChangeAnimationDuration = 0.25f;  // seconds
  Ref<TrackFlameMesh> LeftFlameMesh, RightFlameMesh;
  std::vector<IntensityLevelLevelData> intensityLevels;  // must contain level 0, which is used at the start

  // A level from the data, not a position in the vector.
  int currentIntensityIndex = 0;
  // The start value for the next tween.
  float shownProgress = 1;
  Ref<TrackSplineData> trackSplineData;
  // Created with the first track and reused for later ones.
  Ref<SceneObject> visualsParent;
  TimeBasedTweener climb{*this};

 public:
  using Authored =
      Fields<TrackSideAccessory, &TrackSideFlames::intensityChangeAnimationDuration, &TrackSideFlames::LeftFlameMesh,
             &TrackSideFlames::RightFlameMesh, &TrackSideFlames::intensityLevels>;
};

}  // namespace lumaro
