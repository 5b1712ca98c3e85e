#pragma once
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/rhythmgame/scoring/GameStreakColorController.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityColorSetter.h"
#include "game/rhythmgame/visuals/track/TrackAccuracyTargetView.h"

namespace lumaro {

class GameInteractionData;
struct StagePapersChangedEvent;
class RhythmGameTrackSkinProvider;

// The perfect zone of a song. It changes with the beatmap, the track skin, the streak and the visual intensity.
class TrackAccuracyTargetRhythmGame final
    : public Component,
      public IRhythmGameAccuracyTarget,
      public IRhythmGameDataChangeListener,
      public IVisualIntensityChangeListener,
      public IVisualIntensityColorSetterChangeListener,
      public IRhythmGameTweakablesChangeListener,
      public IGameStreakColorsChangeListener {
 public:
  void Tick(double songTime) override;
  float PerfectZoneBarHeightInSeconds() const override { return targetView->PerfectZoneBarHeightInSeconds(); }
  void SetPerfectZoneLerpValue(float value) override { targetView->PerfectZoneLerpValue = value; }
  void SetPerfectZoneIndentLerpValue(float value) override { targetView->PerfectZoneIndentLerpValue = value; }
  void BeatmapInstanceChanged(BeatmapInstance* instance) { targetView->BeatmapInstanceChanged(instance); }

  void OnInjected() override;
  void RhythmGameDataChanged(TrackSplineData* trackSplineData, TrackSplineBeatmapData* trackSplineBeatmapData,
                             BeatmapInstance* beatmapInstance) override;
  void RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) override;
  void VisualIntensityChanged(int intensityLevel, bool instant) override;
  void VisualIntensityColorSetterChanged(
      VisualIntensityColorSetter& visualIntensityColorSetter, Color newColorA, Color newColorB) override;
  void GameStreakColorsChanged(const GameStreakColors& gameStreakColors) override {
    targetView->GameStreakColorsChanged(gameStreakColors);
  }

 private:
  Color GetTrackIntensityGlowColor(const config::SongTemplate* song) const;
  void OnStagePapersChanged(const StagePapersChangedEvent& event);

  Inject<RhythmGameAsset> rhythmGameAsset;
  Inject<GameInteractionData> gameInteractionData;
  Inject<RhythmGameTweakables> rhythmGameTweakables;
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;
  Inject<VisualIntensityChangeNotifier> visualIntensityChangeNotifier;
  Inject<GameStreakColorController> gameStreakColorController;
  Inject<RhythmGameTrackSkinProvider> trackSkinProvider{optional};
  Inject<EventBus> eventBus{optional};

  Ref<SceneObject> visualRoot;
  Ref<TrackAccuracyTargetView> targetView;
  std::vector<Ref<RhythmGameSpriteElement>> intensityGlowSpriteMeshTintables;
  Ref<VisualIntensityDefinition> glowVisualIntensityDefinition;
  Ref<VisualIntensityColorSetter> glowVisualIntensityColorSetter;
  Color defaultGlowColor{1, 1, 1, 0};
  bool processingEnabled = true;

 public:
  using Authored = Fields<
      Component, &TrackAccuracyTargetRhythmGame::visualRoot, &TrackAccuracyTargetRhythmGame::targetView,
      &TrackAccuracyTargetRhythmGame::intensityGlowSpriteMeshTintables,
      &TrackAccuracyTargetRhythmGame::glowVisualIntensityDefinition,
      &TrackAccuracyTargetRhythmGame::glowVisualIntensityColorSetter, &TrackAccuracyTargetRhythmGame::defaultGlowColor>;
};

}  // namespace lumaro
