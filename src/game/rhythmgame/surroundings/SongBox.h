#pragma once
#include "art/LightBox.h"
#include "engine/render/MeshRenderer.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/rhythmgame/surroundings/StageLight.h"

namespace lumaro {

class BeatmapPlayer;
class SongFigures;
class VantorFeatureScaling;
struct GameControllerStateChangedEvent;
struct ScoreRecordedEvent;

// Draws the light box of a song's cover around the track, with the song's figures on both sides. StageLight lights it
// while the song plays. It fills the view of each camera that draws its layer.
class SongBox final : public Component, public IVisualIntensityChangeListener, public IRhythmGameDataChangeListener {
 public:
  using Needs = MeshRenderer;
  void ShowSong(const LightBox& cover);
  void VisualIntensityChanged(int intensityLevel, bool instant) override;  // 0: as at the start, 3: fully lit
  void RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance* beatmap) override;
  void Begin(StageLight::Part part) { light.Begin(part, Beat()); }

  void OnInjected() override;
  void OnStarted() override;
  void OnUpdate() override;

 private:
  void OnScoreRecorded(const ScoreRecordedEvent& event);
  void OnStateChanged(const GameControllerStateChangedEvent& event);
  void DrawSheetsIfNeeded();
  void ShowFigures();
  void ShowLight();
  void TellPapers();
  double Beat() const;  // 0 before the song

  Inject<VisualIntensityChangeNotifier> visualIntensity{optional};
  Inject<RhythmGameDataChangeNotifier> dataChange{optional};
  Inject<BeatmapPlayer> beatmapPlayer{optional};
  Inject<config::GameConfig> gameConfig{optional};
  Inject<VantorFeatureScaling> featureScaling{optional};
  Inject<core::EventBus> eventBus{optional};

  std::optional<LightBox> cover;
  float circleHeight = 0.8f;       // the height of the score's centre, as a share of the screen's height
  Ref<RenderTexture> sheets, lit;  // half as large as the screen; the sheets are lit again when their light changes
  Ref<Material> lighting;
  std::array<Vec4, 10> shownLight{};
  std::array<Ref<SongFigures>, 3> figures;  // one for each role
  StageLight light;
  Papers shownPapers;    // that the track follows
  double lastChord = 0;  // the beat of the last note
  bool isOver = false;   // all notes were played

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
