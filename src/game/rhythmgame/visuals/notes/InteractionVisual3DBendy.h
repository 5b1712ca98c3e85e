#pragma once
#include "engine/tween/Tween.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/rhythmgame/notes/InteractionVisual.h"
#include "game/rhythmgame/scoring/GameStreakColorController.h"
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"
#include "game/rhythmgame/visuals/TimeBasedTweener.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"
#include "game/rhythmgame/visuals/intensity/InteractionVisualExtra.h"

namespace lumaro {

class CollectableVisual3DBendy;
class DeveloperSettings;
class GameInteractionData;
class HitBursts;
class IInteractionVisualFactory;
class InteractionBendyDebugVisuals;
class MutatorController;
class VantorFeatureScaling;
class VisualIntensityVFX;
struct InteractionVisualSizeInformation;

// The brightness of a note's glow from this visual intensity on.
struct InteractionDataForVisualIntensityLevel {
  int VisualIntensityLevel = 0;
  float GlowIntensity = 0;
  using Authored = Fields<void, &InteractionDataForVisualIntensityLevel::VisualIntensityLevel,
                          &InteractionDataForVisualIntensityLevel::GlowIntensity>;
};

// The base class for the visuals of notes on the track. The note moves with the song. When the player holds it, it
// stays under the finger. After a hit, it glows and fades out. After a miss, it takes the colour of misses and fades
// out. It can have a shadow, a glow, effects and an icon. Sizes are in world units. Times are in seconds of the song.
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
  bool IsFadingOut() const override { return timeBasedTweener.Active(); }

  Vec3 GetCollectablePosition(double songTime) override;
  // The start of the visible part, which is larger than the time between the perfect times.
  double GetVisibleStartTime(double songTime) const;
  virtual double GetVisibleEndTime(double songTime) const;
  // The width of the visible part as a share of the lane's width.
  virtual float MainVisualLaneWidthScale() const { return 1; }
  std::optional<Vec3> WorldPositionForStartAccuracyFeedback() const { return startAccuracyFeedbackLocation; }

  void TimeBasedTweenerChanged(TimeBasedTweener& tweener, float progress, float value) override;
  void TimeBasedTweenerComplete(TimeBasedTweener& tweener) override;
  void RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) override;
  void VisualIntensityChanged(int intensityLevel, bool instant) override;
  void GameStreakColorsChanged(const GameStreakColors& gameStreakColors) override;

 protected:
  // ---- Implemented by each kind of note
  virtual void ShapeMeshes(const InteractionVisualSizeInformation& size) = 0;  // called once for each note
  virtual void UpdateVisual(double songTime) { PlaceOnTrack(songTime); }
  virtual void ShowAsPainted() = 0;
  virtual void PaintOver(Color color, float howMuch) = 0;  // howMuch 1: only this colour
  virtual void ShowWithAlpha(float alpha) = 0;
  virtual float HeightOfBody() const = 0;                // at the width of a lane
  virtual void ShowLight(bool shown) {}                  // the glow around the note
  virtual void TintLight(Color color) {}                 // the alpha value is the brightness
  virtual bool HasEffects() const { return true; }       // glow and particles
  virtual bool AnimationsEnded() const { return true; }  // apart from the fade-out
  virtual double GetVisualStartTime(double songTime) const;
  virtual double GetVisualEndTime(double songTime) const { return GetVisualStartTime(songTime); }

  // ---- Called by derived classes
  void StayWhereCaught(double songTime);
  virtual void TurnIntoLight(float howMuch);  // 1: completely white
  void HideEffects() {
    if (perfectVFXRoot) perfectVFXRoot->SetActive(false);
  }
  void ShowHit(int laneIndex);  // shows the effects of a hit and of the note's icon
  void FadeOut(double songTime);
  void CompleteWhenAllHasEnded();
  bool ShowsHitAnimation() const;  // developers can disable it
  void SetAlpha(float value);

  // How many seconds before the perfect line the note stays; negative: after it.
  double CaughtOffsetFromPerfect() const;
  double TimeOfCatch() const;
  float SideOffset() const;  // the distance between the centres of the track and the lane
  void PlaceOnTrack(double songTime);
  double VisibleEndOfHold(double songTime) const;
  Vec3 PlaceAlongHold(double songTime) const;         // the position on the screen of an icon on a held note
  Vec3 ScreenPositionOf(float splineProgress) const;  // on the note's lane

  Inject<RhythmGameMaterialProvider> rhythmGameMaterialProvider;
  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Inject<GameInteractionData> gameInteractionData;
  Inject<DeveloperSettings> developerSettings;

  // The height above the track, as a factor of the body's height.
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
  Ref<InteractionBendyDebugVisuals> debugVisuals;  // can be null
  Ref<SceneObject> perfectVFXRoot;
  Ref<VisualIntensityVFX> visualIntensityVFX;
  std::vector<Ref<InteractionVisualExtra>> interactionVisualExtras;
  std::vector<InteractionDataForVisualIntensityLevel> visualIntensityData{{0, 0}, {3, 1}};  // in ascending order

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
