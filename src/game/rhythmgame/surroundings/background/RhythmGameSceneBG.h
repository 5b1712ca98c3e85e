#pragma once
#include "game/app/LateInjectableEngineBehaviour.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/rhythmgame/surroundings/background/RhythmGameLiquidGradientBackground.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityAlphaSetter.h"

namespace lumaro {

class GameCamera;
class GameInteractionData;
class RhythmGameTrackSkinProvider;
class SessionTrackSkinAssetLoader;
class VantorFeatureScaling;

// Layers of colour that fill the view behind a song: one for all songs, which gives way to the song's own as more is
// going on, and a picture of the skin at the top. Each layer may be missing.
class RhythmGameSceneBG final
    : public LateInjectableEngineBehaviour,
      public IVisualIntensityChangeListener,
      public IRhythmGameDataChangeListener,
      public iVisualIntensityAlphaChangeListener {
 public:
  void EnableForPreWarm() { OnVisualIntensityAlphaChanged(nullptr, 0); }
  void DisableForPreWarm() { OnVisualIntensityAlphaChanged(nullptr, 1); }
  static Gradient GetSongGradientInGame(const config::SongTemplate* song);

  void VisualIntensityChanged(int intensityLevel, bool instant) override;
  void RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance* beatmap) override;
  // of the layer for all songs
  void OnVisualIntensityAlphaChanged(VisualIntensityAlphaSetter*, float newAlpha) override;
  void OnDestroyed() override;

 private:
  void LateInjectStart() override;
  bool LiquidBgSupported() const;
  Gradient DefaultGradient() const;
  Vec2 CircleCenter() const;
  void ShowTopPicture(Ref<Texture> picture);

  Inject<GameCamera> gameCamera;
  Inject<VisualIntensityChangeNotifier> visualIntensityChangeNotifier;
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;
  Inject<VantorFeatureScaling> featureScaling;
  Inject<config::GameConfig> gameConfig;
  Inject<GameInteractionData> gameInteractionData;
  Inject<RhythmGameTrackSkinProvider> trackSkinProvider{optional};
  Inject<SessionTrackSkinAssetLoader> skinAssetLoader{optional};

  Ref<RadialGradientMesh> defaultGradientBackground, songGradientBackground;
  Ref<SceneObject> polygonGradientBackground;
  Ref<RhythmGameLiquidGradientBackground> liquidGradientBackground;
  Ref<VisualIntensityDefinition> visualIntensityDefinition;
  Ref<VisualIntensityAlphaSetter> defaultBGAlphaSetter;
  Gradient blackBackgroundGrad;
  Ref<MeshRenderer> backgroundMesh;
  Vec3 size;  // of the view where the layers stand
  bool isDeluxeMode = false;

 public:
  using Authored =
      Fields<LateInjectableEngineBehaviour, &RhythmGameSceneBG::defaultGradientBackground,
             &RhythmGameSceneBG::polygonGradientBackground, &RhythmGameSceneBG::songGradientBackground,
             &RhythmGameSceneBG::liquidGradientBackground, &RhythmGameSceneBG::visualIntensityDefinition,
             &RhythmGameSceneBG::defaultBGAlphaSetter, &RhythmGameSceneBG::blackBackgroundGrad,
             &RhythmGameSceneBG::backgroundMesh>;
};

}  // namespace lumaro
