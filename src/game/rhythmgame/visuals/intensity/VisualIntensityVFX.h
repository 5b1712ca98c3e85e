#pragma once
#include "engine/render/ParticleSystem.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/rhythmgame/scoring/GameStreakColorController.h"
#include "game/rhythmgame/visuals/intensity/SongColorSource.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityColorSetter.h"

namespace lumaro {

class RhythmGameTrackSkinProvider;

// Defines from which visual intensity on particles appear, and how large they are.
class VisualIntensityVFXDefinition final : public Component {
 public:
  int IntensityLevelForPlay = 0;
  float GetAdditionalStartSizeMultiplier(int level) const;

 private:
  int LevelForSizeMultiplierStart = 0, LevelForSizeMultiplierEnd = 0;
  float SizeMultiplierStart = 0, SizeMultiplierEnd = 0;

 public:
  using Authored =
      Fields<Component, &VisualIntensityVFXDefinition::IntensityLevelForPlay,
             &VisualIntensityVFXDefinition::LevelForSizeMultiplierStart,
             &VisualIntensityVFXDefinition::LevelForSizeMultiplierEnd,
             &VisualIntensityVFXDefinition::SizeMultiplierStart, &VisualIntensityVFXDefinition::SizeMultiplierEnd>;
};

// Particles that get larger with the visual intensity, in the colours of the song and the streak. A new intensity
// affects all notes at the same time. So only one of them changes in each frame.
class VisualIntensityVFX final
    : public Component,
      public IVisualIntensityChangeListener,
      public IVisualIntensityColorSetterChangeListener,
      public IGameStreakColorsChangeListener,
      public IRhythmGameDataChangeListener {
 public:
  std::optional<Color> ColorOverride;
  void SetProcessingEnabled(bool enabled) { processingEnabled = enabled; }
  void SetTransformScale(float scale) { transformScale = scale; }
  void RefreshVisualIntensity() { visualIntensityChangeNotifier->NotifyImmediately(this); }

  void OnInjected() override;
  void OnEnabled() override { StartListening(); }
  void OnDisabled() override;
  void OnUpdate() override;
  void RhythmGameDataChanged(TrackSplineData*, TrackSplineBeatmapData*, BeatmapInstance* beatmapInstance) override;
  void VisualIntensityChanged(int intensityLevel, bool instant) override;
  void GameStreakColorsChanged(const GameStreakColors& colors) override;
  void VisualIntensityColorSetterChanged(VisualIntensityColorSetter&, Color newColorA, Color newColorB) override;

 private:
  struct VFXInitialState {
    float startSizeMultiplier = 1;
    Vec3 localScale;
  };
  void StartListening();
  void UpdateColors();
  void Play(int level);
  bool MayPlayInThisFrame() const;

  Inject<RhythmGameTrackSkinProvider> skinProvider{optional};
  Inject<GameStreakColorController> gameStreakColorController;
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;
  Inject<VisualIntensityChangeNotifier> visualIntensityChangeNotifier;

  std::vector<Ref<ParticleSystem>> particleSystems;
  Ref<VisualIntensityColorSetter> colorSetter;
  Ref<VisualIntensityDefinition> colorDefinition;
  Ref<VisualIntensityVFXDefinition> vfxDefinition;
  eColorSource defaultColorSource = eColorSource::SongBaseColor, alternateColorSource = eColorSource::SongDarkColor;

  std::vector<VFXInitialState> initialStates;
  Ptr<config::SongTemplate> songTemplate;
  GameStreakColors gameStreakColors;
  float transformScale = 1;
  bool isListening = false;
  bool processingEnabled = true;
  std::optional<int> queuedVisualIntensityLevel;

 public:
  using Authored =
      Fields<Component, &VisualIntensityVFX::particleSystems, &VisualIntensityVFX::colorSetter,
             &VisualIntensityVFX::colorDefinition, &VisualIntensityVFX::vfxDefinition,
             &VisualIntensityVFX::defaultColorSource, &VisualIntensityVFX::alternateColorSource>;
};

}  // namespace lumaro
