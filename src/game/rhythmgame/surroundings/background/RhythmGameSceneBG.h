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

// The background of a song. It consists of a default layer, a layer in the song's colours, and a picture of the track
// skin at the top. A higher visual intensity fades from the default layer to the song's layer. Each layer can be null.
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
  // Called for the default layer.
  void OnVisualIntensityAlphaChanged(VisualIntensityAlphaSetter*, float newAlpha) override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  void LateInjectStart() override;
  Vec3 SizeOfView() const;  // at the distance of the layers
  void CreateDefaultLayer();
  void CreateSongLayer();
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
  Vec3 size;  // of the layers, which fill the view
  Ptr<config::SongTemplate> song;
  Ref<Texture> topPicture;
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
