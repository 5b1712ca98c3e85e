#pragma once
#include <array>

#include "art/LightBox.h"
#include "engine/render/MeshRenderer.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"

namespace lumaro {

class BeatmapPlayer;

// The box of paper around a song: the roof of its cover, in its colours, around the circle of the score. The streak
// lights it sheet by sheet, it breathes with the beat, and on a big moment a wave of light runs through it. It fills
// the view of each camera that sees its layer.
class SongBox final : public Component, public IVisualIntensityChangeListener, public IRhythmGameDataChangeListener {
 public:
  using Needs = MeshRenderer;
  void ShowSong(const LightBox& cover);
  void VisualIntensityChanged(int intensityLevel, bool instant) override;  // 0 dark, 3 all of it lit
  void RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance* beatmap) override;
  void StartWave() { wave = 0; }

  void OnInjected() override;
  void OnStarted() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  const Ref<RenderTexture>& PictureOf(int level);
  void ShowPictures();

  Inject<VisualIntensityChangeNotifier> visualIntensity{optional};
  Inject<RhythmGameDataChangeNotifier> dataChange{optional};
  Inject<BeatmapPlayer> beatmapPlayer{optional};
  Inject<config::GameConfig> gameConfig{optional};

  std::optional<LightBox> cover;
  float circleHeight = 0.8f;                   // of the score's middle, as a share of the screen's
  std::array<Ref<RenderTexture>, 4> pictures;  // by level, drawn when they are first shown
  int level = 0, lastLevel = 0;
  float share = 1;  // of the new level, while the old one goes
  float wave = 1;   // how much of its way the light has come

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
