/*
 * Connects effects authored in the scene with changes of the track and of the tweakables.
 * Visibility and processing are separate switches: the first acts on a root object, the second
 * stops the placement and is also passed to the intensity effects.
 */
#pragma once
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/surroundings/TrackSplinePositioner.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityVFX.h"

namespace lumaro {

class GameCamera;
class VantorFeatureScaling;

// Places effects on the track and at the circle of the score. It disables them on devices that are too slow.
class TrackVFX final
    : public Component,
      public IRhythmGameDataChangeListener,
      public IRhythmGameTweakablesChangeListener {
 public:
  void Initialise() {}
  void SetProcessingEnabled(bool enabled);
  void SetVisualsEnabled(bool enabled);
  void RefreshSkin();

  void OnInjected() override;
  void RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance* beatmap) override;
  void RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) override;

 private:
  // Without a camera, the objects in moveToCircleCenter stay where they are.
  Inject<GameCamera> gameCamera{optional};
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;
  Inject<RhythmGameTweakables> rhythmGameTweakables;
  Inject<VantorFeatureScaling> featureScaling;
  // Without a provider, RefreshSkin does nothing.
  Inject<RhythmGameTrackSkinProvider> skinProvider{optional};
  Inject<config::GameConfig> gameConfig;

  // Can be null; SetVisualsEnabled then has no effect.
  Ref<SceneObject> visualRoot;
  std::vector<TrackSplinePositioner> positioners;
  // Placed again at each processed data change. Null entries are skipped, as in the lists of
  // effects and glows.
  std::vector<Ref<Transform>> moveToCircleCenter;
  std::vector<Ref<VisualIntensityVFX>> visualIntensityVfxs;
  std::vector<Ref<SceneObject>> topGlows;
  // Checked by RhythmGameDataChanged, but not by RefreshSkin when it is called directly.
  bool processingEnabled = true;

 public:
  using Authored = Fields<Component, &TrackVFX::visualRoot, &TrackVFX::positioners, &TrackVFX::moveToCircleCenter,
                          &TrackVFX::visualIntensityVfxs, &TrackVFX::topGlows>;
};

}  // namespace lumaro
