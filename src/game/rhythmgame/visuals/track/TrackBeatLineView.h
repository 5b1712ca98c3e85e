#pragma once
#include "core/injection/DiInjector.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"

namespace lumaro {

// Draws a line across the track for each bar of the music. The lines move with the notes.
class TrackBeatLineView final
    : public Component,
      public IRhythmGameBeatLines,
      public IRhythmGameDataChangeListener,
      public IRhythmGameTweakablesChangeListener {
 public:
  void Tick(double songTime) override;

  void OnInjected() override;
  void RhythmGameDataChanged(TrackSplineData* trackSplineData, TrackSplineBeatmapData* trackSplineBeatmapData,
                             BeatmapInstance* beatmapInstance) override;
  void RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) override;

 private:
  struct BeatLineData {
    int BeatIndex = 0;  // the first beat of the bar
    Ref<RhythmGameSpriteElement> BeatLineSprite;
  };
  void EnsureSetup();
  void Reset();
  void UpdateSprites(double songTime);
  float SplineProgressOf(int beatIndex, double songTime) const;

  Inject<DiInjector> injector;
  Inject<RhythmGameTweakables> rhythmGameTweakables;
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;

  Ref<RhythmGameSpriteElement> beatLinePrefab;
  Ref<SceneObject> visualRoot;
  float percentageOfFullTrackWidth = 1;

  Ref<TrackSplineData> trackSplineData;
  Ref<TrackSplineBeatmapData> trackSplineBeatmapData;
  Ref<BeatmapInstance> beatmapInstance;
  std::vector<Ref<RhythmGameSpriteElement>> beatLineSprites;  // unused sprites
  std::vector<BeatLineData> activeBeatLines;                  // the line that is closest to the player is first
  bool processingEnabled = true;

 public:
  using Authored = Fields<Component, &TrackBeatLineView::beatLinePrefab, &TrackBeatLineView::visualRoot,
                          &TrackBeatLineView::percentageOfFullTrackWidth>;
};

}  // namespace lumaro
