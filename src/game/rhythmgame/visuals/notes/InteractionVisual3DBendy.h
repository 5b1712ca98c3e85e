#pragma once
#include "engine/tween/Tween.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/rhythmgame/scoring/GameStreakColorController.h"
#include "game/rhythmgame/visuals/InteractionVisual.h"
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"
#include "game/rhythmgame/visuals/TimeBasedTweener.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"
#include "game/rhythmgame/visuals/notes/InteractionVisualExtra.h"

namespace lumaro {

class CollectableVisual3DBendy;
class GameInteractionData;
class HitBursts;
class IInteractionVisualFactory;
class InteractionBendyDebugVisuals;
class MutatorController;
class VantorFeatureScaling;
class VisualIntensityVFX;
struct InteractionVisualSizeInformation;

// How bright a note's light is, from a level of what is going on on the screen on.
struct InteractionDataForVisualIntensityLevel {
  int VisualIntensityLevel = 0;
  float GlowIntensity = 0;
  using Authored = Fields<void, &InteractionDataForVisualIntensityLevel::VisualIntensityLevel,
                          &InteractionDataForVisualIntensityLevel::GlowIntensity>;
};

// What notes of all kinds have in common on the track. A body travels with the song, and stays where a finger has
// caught it. Hit, it turns into plain light and fades; lost, it takes the colour of misses and fades. It may have a
// shadow, light around it, effects, and something that it carries. Sizes are world units, times seconds of the song.
class InteractionVisual3DBendy
    : public InteractionVisual,
      public ITimeBasedTweenerChangeListener,
      public IRhythmGameTweakablesChangeListener,
      public IVisualIntensityChangeListener,
      public IGameStreakColorsChangeListener {
 public:
  void DoAllocations() override;
  void SetupForInteraction(Interaction& note) override;
  void ActivateForInteraction(Interaction& note) override;
  void Cleanup() override;

  void Tick(double songTime) override;
  void OnCollectable(bool collected) override;
  void SoftFail(double songTime) override;
  void HighlightMissed() override;
  void ReleaseAnimationsFromSongTime() override {
    timeBasedTweener.SetTimeType(TimeBasedTweener::eTimeType::SystemTime);
  }
  void SetForceAlpha(float alpha) override;

  Vec3 GetCollectablePosition(double songTime) override;
  double GetVisibleStartTime(double songTime) const;  // the part that can be seen, beyond its perfect moments
  virtual double GetVisibleEndTime(double songTime) const;
  virtual float MainVisualLaneWidthScale() const { return 1; }  // of what is seen, within its lane
  std::optional<Vec3> WorldPositionForStartAccuracyFeedback() const { return startAccuracyFeedbackLocation; }

  void TimeBasedTweenerChanged(TimeBasedTweener& tweener, float progress, float value) override;
  void TimeBasedTweenerComplete(TimeBasedTweener& tweener) override;
  void RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) override;
  void VisualIntensityChanged(int intensityLevel, bool instant) override;
  void GameStreakColorsChanged(const GameStreakColors& gameStreakColors) override;

 protected:
  // ---- What each kind of note decides
  virtual void ShapeMeshes(const InteractionVisualSizeInformation& size) = 0;  // once for each note
  virtual void UpdateVisual(double songTime) { PlaceOnTrack(songTime); }
  virtual void ShowAsPainted() = 0;
  virtual void PaintOver(Color color, float howMuch) = 0;  // 1: nothing but that colour
  virtual void ShowWithAlpha(float alpha) = 0;
  virtual float HeightOfBody() const = 0;                // as wide as a lane
  virtual void ShowLight(bool shown) = 0;                // around the note
  virtual void TintLight(Color color) = 0;               // alpha: how bright
  virtual bool HasEffects() const { return true; }       // light and particles
  virtual bool AnimationsEnded() const { return true; }  // besides the fade
  virtual double GetVisualStartTime(double songTime) const;
  virtual double GetVisualEndTime(double songTime) const { return GetVisualStartTime(songTime); }

  // ---- What kinds do at their moments
  void StayWhereCaught(double songTime);
  virtual void TurnIntoLight(float howMuch);  // 1: all white
  void HideEffects() {
    if (perfectVFXRoot) perfectVFXRoot->SetActive(false);
  }
  void ShowHit(int laneIndex);  // by what it carries, and by effects
  void FadeOut(double songTime);
  void CompleteWhenAllHasEnded();
  bool ShowsHitAnimation() const;  // developers may switch it off
  void SetAlpha(float value);

  double CaughtOffsetFromPerfect() const;  // seconds that it stays before the perfect line; negative: behind
  float SideOffset() const;                // of its lane, from the track's middle
  void PlaceOnTrack(double songTime);
  double VisibleEndOfHold(double songTime) const;
  Vec3 PlaceAlongHold(double songTime) const;         // on the screen, of what travels along a note while it is held
  Vec3 ScreenPositionOf(float splineProgress) const;  // on its lane

  Inject<RhythmGameMaterialProvider> rhythmGameMaterialProvider;
  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Inject<GameInteractionData> gameInteractionData;
  Inject<DeviceSettings> deviceSettings;

  // above the track, in heights of the body
  float hazeHeightScale = 1.1f, outlineHeightScale = 0.9f, vfxHeightScale = 1.1f;
  Ref<RhythmGameSpriteElement> shadowMesh;
  bool isCaught = false;
  float fadeOutTime = 0.3f;
  EaseKind fadeOutEase = EaseKind::InQuad;

 private:
  enum class AnimationState { None, FadingOut };
  void PlaceShadow(const InteractionVisualSizeInformation& size);
  void ShowAsMissed();
  void SetDebugVisualsEnabled(bool enabled);
  void TakeCollectable();
  void RefreshAlpha();
  void RefreshGlowColor();

  Inject<RhythmGameAsset> rhythmGameAsset;
  Inject<MutatorController> mutatorController{optional};
  Inject<HitBursts> hitBursts{optional};
  Inject<GameStreakColorController> gameStreakColorController;
  Inject<RhythmGameTweakables> rhythmGameTweakables;
  Inject<VisualIntensityChangeNotifier> visualIntensityChangeNotifier;
  Inject<IInteractionVisualFactory> interactionVisualFactory;
  Inject<VantorFeatureScaling> featureScaling;
  Inject<config::GameConfig> gameConfig;

  Vec3 shadowOffsetWidthBased;  // in widths of the note
  Vec2 shadowScale{1, 1};
  Ref<InteractionBendyDebugVisuals> debugVisuals;  // may be none
  Ref<SceneObject> perfectVFXRoot;
  Ref<VisualIntensityVFX> visualIntensityVFX;
  std::vector<Ref<InteractionVisualExtra>> interactionVisualExtras;
  std::vector<InteractionDataForVisualIntensityLevel> visualIntensityData{{0, 0}, {3, 1}};  // ascending

  TimeBasedTweener timeBasedTweener{*this}, glowIntensityTweener{*this};
  AnimationState animationState = AnimationState::None;
  Ref<CollectableVisual3DBendy> collectableVisual;
  GameStreakColors gameStreakColors;
  float glowIntensity = 0;
  float alpha = 1, alphaMultipler = 1, mutatorAlpha = 1, shownAlpha = 1;
  double caughtOffsetFromPerfect = 0;
  Tween missedFlash;
  std::optional<Vec3> startAccuracyFeedbackLocation;

 public:
  using Authored =
      Fields<InteractionVisual, &InteractionVisual3DBendy::hazeHeightScale,
             &InteractionVisual3DBendy::outlineHeightScale, &InteractionVisual3DBendy::vfxHeightScale,
             &InteractionVisual3DBendy::shadowMesh, &InteractionVisual3DBendy::shadowOffsetWidthBased,
             &InteractionVisual3DBendy::shadowScale, &InteractionVisual3DBendy::perfectVFXRoot,
             &InteractionVisual3DBendy::visualIntensityVFX, &InteractionVisual3DBendy::interactionVisualExtras,
             &InteractionVisual3DBendy::visualIntensityData, &InteractionVisual3DBendy::debugVisuals>;
};

}  // namespace lumaro
