#pragma once
#include "engine/render/Renderer.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/rhythmgame/scoring/GameStreakColorController.h"
#include "game/rhythmgame/visuals/intensity/InteractionVisualExtra.h"
#include "game/rhythmgame/visuals/intensity/SongColorSource.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityColorSetter.h"

namespace lumaro {

class RhythmGameTrackSkinProvider;

// A decoration of a note that appears from a certain visual intensity on. It uses the colours of the song or the
// streak. It disappears when the note is hit or missed.
class RendererInteractionVisualExtra final
    : public InteractionVisualExtra,
      public IRhythmGameDataChangeListener,
      public IVisualIntensityChangeListener,
      public IGameStreakColorsChangeListener,
      public IVisualIntensityColorSetterChangeListener {
 public:
  void Initialise() override;
  void DoHitAnimation() override { Complete(); }
  void DoSoftFailAnimation() override { Complete(); }
  void HighlightMissed() override { Complete(); }
  void SetTransformScale(float scale) override { transformScale = scale; }
  void RefreshImmediately() override { visualIntensityChangeNotifier->NotifyImmediately(this); }
  void SetInteractionEffectsProcessingEnabled(bool enabled) override { processingEnabled = enabled; }
  void SetInteractionEffectsVisible(bool visible) override;

  void OnInjected() override;
  void OnEnabled() override { StartListening(); }
  void OnDisabled() override;
  void RhythmGameDataChanged(TrackSplineData*, TrackSplineBeatmapData*, BeatmapInstance* beatmapInstance) override;
  void VisualIntensityChanged(int intensityLevel, bool instant) override;
  void GameStreakColorsChanged(const GameStreakColors& colors) override;
  void VisualIntensityColorSetterChanged(VisualIntensityColorSetter&, Color newColorA, Color newColorB) override;

 private:
  void Complete();
  void UpdateVisibleState();
  void StartListening();
  void UpdateColors();

  Inject<GameStreakColorController> gameStreakColorController;
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;
  Inject<VisualIntensityChangeNotifier> visualIntensityChangeNotifier;
  Inject<RhythmGameTrackSkinProvider> skinProvider{optional};

  Ref<engine::Renderer> renderer;
  std::string colorName, randomPropertyName;  // names of shader properties; can be empty
  float randomPropertyMinValue = 0, randomPropertyMaxValue = 1;
  Ref<Transform> scaleRoot;
  Ref<VisualIntensityColorSetter> colorSetter;
  Ref<VisualIntensityDefinition> colorDefinition;
  int intensityLevelForPlay = 0;
  eColorSource defaultColorSource = eColorSource::SongBaseColor, alternateColorSource = eColorSource::SongDarkColor;

  Vec3 initialLocalScale{1, 1, 1};
  float transformScale = 1;
  bool isListening = false;
  GameStreakColors gameStreakColors;
  Ptr<config::SongTemplate> songTemplate;
  int visualIntensityLevel = -1;  // -1: unknown
  bool processingEnabled = true, visualsEnabled = true, visualsComplete = false;

 public:
  using Authored = Fields<
      InteractionVisualExtra, &RendererInteractionVisualExtra::renderer, &RendererInteractionVisualExtra::colorName,
      &RendererInteractionVisualExtra::randomPropertyName, &RendererInteractionVisualExtra::randomPropertyMinValue,
      &RendererInteractionVisualExtra::randomPropertyMaxValue, &RendererInteractionVisualExtra::scaleRoot,
      &RendererInteractionVisualExtra::colorSetter, &RendererInteractionVisualExtra::colorDefinition,
      &RendererInteractionVisualExtra::intensityLevelForPlay, &RendererInteractionVisualExtra::defaultColorSource,
      &RendererInteractionVisualExtra::alternateColorSource>;
};

}  // namespace lumaro
