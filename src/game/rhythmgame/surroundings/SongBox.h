#pragma once
#include <array>

#include "art/LightBox.h"
#include "engine/render/MeshRenderer.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"

namespace lumaro {

class BeatmapPlayer;

// Draws the light box of a song's cover around the track. A higher streak lights more of its layers. It pulses with the
// beat, and a visual highlight sends a wave of light through it. It fills the view of each camera that draws its layer.
class SongBox final : public Component, public IVisualIntensityChangeListener, public IRhythmGameDataChangeListener {
 public:
  using Needs = MeshRenderer;
  void ShowSong(const LightBox& cover);
  void VisualIntensityChanged(int intensityLevel, bool instant) override;  // 0: dark, 3: fully lit
  void RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance* beatmap) override;
  void StartWave() { wave = 0; }

  void OnInjected() override;
  void OnStarted() override;
  void OnUpdate() override;

 private:
  const Ref<RenderTexture>& PictureOf(int level);
  void ShowPictures();

  Inject<VisualIntensityChangeNotifier> visualIntensity{optional};
  Inject<RhythmGameDataChangeNotifier> dataChange{optional};
  Inject<BeatmapPlayer> beatmapPlayer{optional};
  Inject<config::GameConfig> gameConfig{optional};

  std::optional<LightBox> cover;
  float circleHeight = 0.8f;                   // the height of the score's centre, as a share of the screen's height
  std::array<Ref<RenderTexture>, 4> pictures;  // one for each level; drawn when they are first needed
  int level = 0, lastLevel = 0;
  float share = 1;  // the progress of the fade from the last level to the current one
  float wave = 1;   // the progress of the wave

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
