#pragma once
#include <atomic>

#include "engine/render/MeshRenderer.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/music/IMusicEQController.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/rhythmgame/surroundings/TrackSideAccessory.h"
#include "game/rhythmgame/track/TrackSplineData.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensitySongColorSetter.h"

namespace lumaro {

class RhythmGameMaterialProvider;
class RhythmGameTrackSkinProvider;
class VantorFeatureScaling;

// Also defines how much of the track the equaliser covers.
class TrackEqualizerVisualIntensityDefinition final : public VisualIntensityDefinition {
 public:
  struct TrackEqualizerLengthForVisualIntensity {
    int VisualIntensity = 0;
    float TrackEqualizerLength = 0;  // a fraction of the track
    using Authored = Fields<void, &TrackEqualizerLengthForVisualIntensity::VisualIntensity,
                            &TrackEqualizerLengthForVisualIntensity::TrackEqualizerLength>;
  };
  float LengthFor(int intensityLevel, float otherwise) const;

 private:
  std::vector<TrackEqualizerLengthForVisualIntensity> equalizerLengthsForVisualIntensity;  // sorted by intensity

 public:
  using Authored =
      Fields<VisualIntensityDefinition, &TrackEqualizerVisualIntensityDefinition::equalizerLengthsForVisualIntensity>;
};

// Equaliser bars along both edges of the track, and optionally also on the track. They move to the music. The
// equaliser's thread calculates the vertices, and the main thread shows them.
class TrackEqualizer final
    : public TrackSideAccessory,
      public IRhythmGameDataChangeListener,
      public IVisualIntensityChangeListener,
      public IVisualIntensitySongColorSetterChangeListener,
      public ITimeBasedTweenerChangeListener,
      public IMusicEQChangeListener,
      public IRhythmGameTweakablesChangeListener {
 public:
  static constexpr int NUM_VISUALIZER_BARS_PER_TRACK = 90, NUM_VERTS_PER_BAR = 8;
  static constexpr float TIME_TO_TWEEN_EQUALIZER_FRACTION = 0.5f;  // seconds

  void Initialise() override;
  void SetVisualsActive(bool active);
  int NumEQMeshes() const { return enableInnerEQs ? 4 : 2; }  // the number of bars at each position
  // The part of the track that has bars, from 0 to 1. It also changes with the visual intensity.
  float FractionOfTrackForEqualizer() const { return fractionOfTrackForEqualizer; }
  void SetFractionOfTrackForEqualizer(float value);

  void RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance* beatmap) override;
  void VisualIntensityChanged(int intensityLevel, bool instant) override;
  void VisualIntensitySongColorSetterChanged(
      VisualIntensitySongColorSetter&, Color newBaseColor, Color newDarkColor) override;
  void TimeBasedTweenerChanged(TimeBasedTweener&, float, float value) override {
    SetFractionOfTrackForEqualizer(value);
  }
  void TimeBasedTweenerComplete(TimeBasedTweener&) override {}
  void MusicEQChanged(std::span<const float> values) override;
  void Thread_EqDataUpdated(std::span<const float> samples) override;
  void RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) override;

  void OnInjected() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  // One end of a bar along the track. The length between its borders depends on the volume.
  struct Edge {
    Vec3 middle, fullChange, border;
  };
  struct Bar {
    int firstVertex = 0;
    Edge start, end;
  };

  void BuildMesh(const TrackSplineBeatmapData& lanes);
  void AddBar(const Edge& start, const Edge& end, Vec3 startFoot, Vec3 endFoot, bool turned, int sample);
  void Move(const Bar& bar, float sample);
  void RefreshColors();
  void RefreshFadeData();
  void Listen(bool listens);

  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;
  Inject<VisualIntensityChangeNotifier> visualIntensityChangeNotifier;
  Inject<RhythmGameTweakables> rhythmGameTweakables;
  Inject<RhythmGameMaterialProvider> rhythmGameMaterialProvider;
  Inject<VantorFeatureScaling> featureScaling;
  Inject<IMusicEQController> musicEQController{optional};  // null without music; the bars then do not move
  Inject<RhythmGameTrackSkinProvider> trackSkinProvider{optional};

  Ref<SceneObject> visualRoot;
  Ref<MeshHolder> meshFilter;
  Ref<MeshRenderer> meshRenderer;
  Ref<Sprite> sprite;
  Ref<TrackEqualizerVisualIntensityDefinition> visualIntensityDefinition;
  Ref<VisualIntensitySongColorSetter> songColorSetter;
  Color innerColor, offTrackColor;
  float offTrackAngle = 15;  // degrees
  float maxInnerBarHeightInLaneWidths = 0.4f, maxOuterBarHeightInLaneWidths = 0.3f, edgeGapInLaneWidths = 0.1f;
  int numRealSamples = 32;
  bool enableInnerEQs = true;

  Ref<TrackSplineData> trackSplineData;
  Ref<Mesh> mesh;
  std::vector<std::vector<Bar>> barsBySample;
  std::vector<Vec3> vertices;  // written by the equaliser's thread and read by the main thread, one number at a time
  std::vector<Vec4> uvs;
  std::vector<Color> colors;
  std::vector<int> triangles;
  Color trackStartColor, trackEndColor;
  std::atomic<bool> processingEnabled = true;
  bool isInitialised = false, listens = false, colorsChanged = false, fadeDataDirty = false;
  float fractionOfTrackForEqualizer = 0;
  TimeBasedTweener equalizerFractionTweener{*this};

 public:
  using Authored = Fields<
      TrackSideAccessory, &TrackEqualizer::visualRoot, &TrackEqualizer::meshFilter, &TrackEqualizer::meshRenderer,
      &TrackEqualizer::sprite, &TrackEqualizer::visualIntensityDefinition, &TrackEqualizer::songColorSetter,
      &TrackEqualizer::innerColor, &TrackEqualizer::offTrackColor, &TrackEqualizer::offTrackAngle,
      &TrackEqualizer::maxInnerBarHeightInLaneWidths, &TrackEqualizer::maxOuterBarHeightInLaneWidths,
      &TrackEqualizer::edgeGapInLaneWidths, &TrackEqualizer::numRealSamples, &TrackEqualizer::enableInnerEQs>;
};

}  // namespace lumaro
