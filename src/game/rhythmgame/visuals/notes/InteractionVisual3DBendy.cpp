#include "game/rhythmgame/visuals/notes/InteractionVisual3DBendy.h"

#include "core/math/Interpclamp.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/tween/Tweens.h"
#include "game/config/DeveloperSettings.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/IInteractionVisualFactory.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/play/MutatorController.h"
#include "game/rhythmgame/track/RhythmGameAsset.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityVFX.h"
#include "game/rhythmgame/visuals/notes/CollectableVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/HitBursts.h"
#include "game/rhythmgame/visuals/notes/InteractionBendyDebugVisuals.h"
#include "model/config/gameplay.h"

namespace lumaro {

static constexpr float TIME_TO_TWEEN_GLOW_INTENSITY = 0.5f;  // seconds
using Tweakable = RhythmGameTweakables::Tweakable;

// ---- Setup

void InteractionVisual3DBendy::DoAllocations() {
  if (const auto& feedback = gameConfig->Gameplay->defaultInteractionFeedback) {
    fadeOutTime = feedback->fadeOutTime;
    fadeOutEase =
        feedback->fadeOutEase == config::EaseType::Linear ? EaseKind::Linear
        : feedback->fadeOutEase == config::EaseType::QuadOut
            ? EaseKind::OutQuad
            : EaseKind::InQuad;
  }
  if (hitBursts) hitBursts->Prepare();
  if (shadowMesh) shadowMesh->Initialise(trackSplineData->PixelsPerUnit());
  const float scale = trackSplineBeatmapData->LaneWidth;
  for (const Ref<InteractionVisualExtra>& extra : interactionVisualExtras) extra->SetTransformScale(scale);
  if (visualIntensityVFX) visualIntensityVFX->SetTransformScale(scale);
}

void InteractionVisual3DBendy::SetupForInteraction(Interaction& note) {
  InteractionVisual::SetupForInteraction(note);
  isCaught = false;
  const InteractionVisualSizeInformation& size = note.Info().VisualSizeInformation;
  ShapeMeshes(size);
  if (perfectVFXRoot) {
    const Vec3 place = perfectVFXRoot->Transform()->LocalPosition();
    perfectVFXRoot->Transform()->SetLocalPosition({place.x, HeightOfBody() * vfxHeightScale, place.z});
  }
  PlaceShadow(size);
  if (visualIntensityVFX)
    visualIntensityVFX->ColorOverride =
        note.IsTotaliserEventTile() ? std::optional(gameInteractionData->GetTotaliserEventTileColor()) : std::nullopt;
}

// The shadow is below the centre of the note, whatever its length is.
void InteractionVisual3DBendy::PlaceShadow(const InteractionVisualSizeInformation& size) {
  if (!shadowMesh) return;
  const float width = size.VisualWidthInWorldUnits * shadowScale.x;
  shadowMesh->Create(width, size.VisualHeightInWorldUnits * shadowScale.y);
  const double middle =
      (size.VisualStartTimeInSeconds + size.VisualEndTimeInSeconds) / 2 - interaction->Info().StartExecuteTime;
  shadowMesh->Placement()->SetLocalPosition(
      shadowOffsetWidthBased * width +
      Vec3{0, 0, static_cast<float>(middle) * size.TrackSplineDistancePerSecondWorldUnits});
}

void InteractionVisual3DBendy::ActivateForInteraction(Interaction& note) {
  InteractionVisual::ActivateForInteraction(note);
  isCaught = false;
  animationState = AnimationState::None;
  timeBasedTweener.Reset();
  startAccuracyFeedbackLocation.reset();
  SetDebugVisualsEnabled(developerSettings->DebugSettings_ShowInteractionTapArea.Value());
  TakeCollectable();
  ShowAsPainted();
  ShowLight(HasEffects());
  if (shadowMesh) shadowMesh->SetShown(true);
  alphaMultipler = mutatorAlpha = 1;
  shownAlpha = -1;  // -1: unknown
  SetAlpha(1);
  for (const Ref<InteractionVisualExtra>& extra : interactionVisualExtras) extra->Initialise();
  rhythmGameTweakables->AddListener(this, /*notifyImmediately=*/true);
  visualIntensityChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/true);
  gameStreakColorController->AddChangeListener(this, /*notifyImmediately=*/true);
  if (visualIntensityVFX && HasEffects()) visualIntensityVFX->RefreshVisualIntensity();
  for (const Ref<InteractionVisualExtra>& extra : interactionVisualExtras) extra->RefreshImmediately();
}

void InteractionVisual3DBendy::SetDebugVisualsEnabled(bool enabled) {
  if (!debugVisuals) return;
  debugVisuals->Owner()->SetActive(enabled);
  if (enabled) debugVisuals->SetupFor(*interaction);
}

// Keeps the shape of the note, because the same note can use it again after a rewind.
void InteractionVisual3DBendy::Cleanup() {
  rhythmGameTweakables->RemoveListener(this);
  visualIntensityChangeNotifier->RemoveChangeListener(this);
  gameStreakColorController->RemoveChangeListener(this);
  glowIntensityTweener.Reset();
  missedFlash.Kill();
  if (!collectableVisual) return;
  collectableVisual->Cleanup();
  interactionVisualFactory->ReturnInteractionStarVisual(*collectableVisual);
  collectableVisual = nullptr;
}

void InteractionVisual3DBendy::Tick(double songTime) {
  timeBasedTweener.Tick(songTime);
  glowIntensityTweener.Tick(songTime);
  UpdateVisual(songTime);
  if (collectableVisual) collectableVisual->UpdateVisual(songTime);
}

// ---- Position

double InteractionVisual3DBendy::CaughtOffsetFromPerfect() const {
  return interaction->SnapStartToPerfect ? 0 : caughtOffsetFromPerfect;
}

double InteractionVisual3DBendy::TimeOfCatch() const {
  return interaction->Info().StartExecuteTime - caughtOffsetFromPerfect;
}

void InteractionVisual3DBendy::StayWhereCaught(double songTime) {
  isCaught = true;
  caughtOffsetFromPerfect = interaction->Info().StartExecuteTime - songTime;
}

double InteractionVisual3DBendy::GetVisualStartTime(double songTime) const {
  return isCaught ? songTime + CaughtOffsetFromPerfect() : interaction->Info().StartExecuteTime;
}

float InteractionVisual3DBendy::SideOffset() const {
  return trackSplineBeatmapData->GetTrackWidthMultiplierForLaneCenter(interaction->Info().FirstLaneIndex()) *
         trackSplineData->FullTrackWidth();
}

void InteractionVisual3DBendy::PlaceOnTrack(double songTime) {
  const float progress =
      isCaught ? trackSplineData->SplineProgressOfPerfect -
                     static_cast<float>(CaughtOffsetFromPerfect()) * interaction->SplineProgressPerSecond()
               : interaction->GetSplineProgressForTime(songTime, interaction->Info().StartExecuteTime);
  const float side = SideOffset();
  const TrackSpline::TrackSplinePoint point =
      trackSplineData->PositionAndOrientTransformOnSpline(progress, side, 0, *Placement());
  startAccuracyFeedbackLocation = point.position + point.side * side;
  if (!mutatorController || !mutatorController->HasInteractionAlphaMutators()) return;
  mutatorAlpha = mutatorController->GetInteractionAlpha(
      interaction->Info().FractionOfSong, interaction->GetFractionBetweenStartAndPerfectOfSplineProgress(progress));
  RefreshAlpha();
}

// The tile extends by half of its height beyond the perfect times, but not into the next note on the lane.
static double HalfHeightInSeconds(const Interaction& note, const TrackSplineData& track) {
  return note.VisualHeight() / 2 / track.Spline.LengthPerSplineProgress() / note.SplineProgressPerSecond();
}
double InteractionVisual3DBendy::GetVisibleStartTime(double songTime) const {
  const InteractionInfo& info = interaction->Info();
  return GetVisualStartTime(songTime) -
         std::min(HalfHeightInSeconds(*interaction, *trackSplineData),
                  info.StartExecuteTime - info.SquaredBorderWithPreviousBeatOnLane);
}
double InteractionVisual3DBendy::GetVisibleEndTime(double songTime) const {
  const InteractionInfo& info = interaction->Info();
  return GetVisualEndTime(songTime) +
         std::min(HalfHeightInSeconds(*interaction, *trackSplineData),
                  info.SquaredBorderWithUpcomingBeatOnLane - info.EndExecuteTime);
}

double InteractionVisual3DBendy::VisibleEndOfHold(double songTime) const {
  const InteractionInfo& info = interaction->Info();
  return GetVisualEndTime(songTime) + std::min(0.0, info.SquaredBorderWithUpcomingBeatOnLane - info.EndExecuteTime);
}

Vec3 InteractionVisual3DBendy::PlaceAlongHold(double songTime) const {
  const InteractionInfo& info = interaction->Info();
  const double start = GetVisibleStartTime(songTime), end = GetVisibleEndTime(songTime);
  return ScreenPositionOf(interaction->GetSplineProgressForTime(
      songTime, Interpclamp(start, end, songTime, info.StartExecuteTime, info.EndExecuteTime)));
}

Vec3 InteractionVisual3DBendy::GetCollectablePosition(double songTime) {
  const float start = interaction->GetSplineProgressForTime(songTime, GetVisibleStartTime(songTime));
  const float end = interaction->GetSplineProgressForTime(songTime, GetVisibleEndTime(songTime));
  return ScreenPositionOf((start + end) / 2);
}

Vec3 InteractionVisual3DBendy::ScreenPositionOf(float splineProgress) const {
  const TrackSpline::TrackSplinePoint point = trackSplineData->CalculatePositionAndOrientOnSpline(splineProgress);
  return rhythmGameAsset->InteractionCamera()->WorldToScreenPoint(point.position + point.side * SideOffset());
}

// ---- Appearance

void InteractionVisual3DBendy::TurnIntoLight(float howMuch) {
  PaintOver({}, howMuch);
  ShowLight(false);
}

void InteractionVisual3DBendy::ShowHit(int laneIndex) {
  if (hitBursts) hitBursts->Show(laneIndex);
  if (collectableVisual) collectableVisual->InteractionInputStart();
  for (const Ref<InteractionVisualExtra>& extra : interactionVisualExtras) extra->DoHitAnimation();
}

void InteractionVisual3DBendy::ShowAsMissed() { PaintOver(rhythmGameAsset->InteractionMissedColor(), 1); }

void InteractionVisual3DBendy::SoftFail(double songTime) {
  ShowAsMissed();
  FadeOut(songTime);
  for (const Ref<InteractionVisualExtra>& extra : interactionVisualExtras) extra->DoSoftFailAnimation();
}

void InteractionVisual3DBendy::HighlightMissed() {
  ShowAsMissed();
  missedFlash.Kill();
  missedFlash =
      ValueTo({this, [this] { return alpha; }}, {this, &InteractionVisual3DBendy::SetAlpha}, 0.2f, 0.2f)
          .Loops(12, LoopType::Yoyo)
          .Ease(EaseKind::InOutQuad);
  for (const Ref<InteractionVisualExtra>& extra : interactionVisualExtras) extra->HighlightMissed();
}

void InteractionVisual3DBendy::SetAlpha(float value) {
  alpha = value;
  RefreshAlpha();
}

void InteractionVisual3DBendy::SetForceAlpha(float value) {
  alphaMultipler = value;
  RefreshAlpha();
  RefreshGlowColor();
}

void InteractionVisual3DBendy::RefreshAlpha() {
  const float shown = alpha * alphaMultipler * mutatorAlpha;
  if (shown == shownAlpha) return;
  shownAlpha = shown;
  ShowWithAlpha(shown);
  if (collectableVisual) collectableVisual->SetAlpha(shown);
  if (shadowMesh) shadowMesh->SetAlpha(shown);
}

// ---- End

bool InteractionVisual3DBendy::ShowsHitAnimation() const {
  return developerSettings->DebugSettings_TileHitAnimation.Value();
}

void InteractionVisual3DBendy::FadeOut(double songTime) {
  animationState = AnimationState::FadingOut;
  timeBasedTweener.Tween(songTime, fadeOutTime, fadeOutEase, TimeBasedTweener::eTimeType::SuppliedTime);
}

void InteractionVisual3DBendy::TimeBasedTweenerChanged(TimeBasedTweener& tweener, float, float value) {
  if (&tweener == &timeBasedTweener) return SetAlpha(1 - value);
  glowIntensity = value;
  RefreshGlowColor();
}

void InteractionVisual3DBendy::TimeBasedTweenerComplete(TimeBasedTweener& tweener) {
  if (&tweener == &timeBasedTweener) CompleteWhenAllHasEnded();
}

void InteractionVisual3DBendy::CompleteWhenAllHasEnded() {
  if (animationState == AnimationState::FadingOut && !timeBasedTweener.Active() && AnimationsEnded())
    visualComplete = true;
}

// ---- Stars and event tiles

void InteractionVisual3DBendy::TakeCollectable() {
  if (interaction->IsCheckpoint()) collectableVisual = interactionVisualFactory->GetInteractionStarVisual();
  else if (interaction->IsTotaliserEventTile() && interaction->Info().InteractionType == GameInteractionType::Tap)
    collectableVisual = interactionVisualFactory->GetInteractionTotaliserEventVisual();
  if (collectableVisual) collectableVisual->SetupForInteraction(*this);
}

// A collected star moves by itself. An event icon stays until the note disappears.
void InteractionVisual3DBendy::OnCollectable(bool collected) {
  if (!collectableVisual || !interaction->IsCheckpoint()) return;
  if (collected) collectableVisual->ShowCollection();
  else collectableVisual->ShowMissed();
  collectableVisual = nullptr;
}

// ---- Glow and effects

void InteractionVisual3DBendy::VisualIntensityChanged(int intensityLevel, bool instant) {
  float target = glowIntensity;
  for (const InteractionDataForVisualIntensityLevel& level : visualIntensityData)
    if (level.VisualIntensityLevel <= intensityLevel) target = level.GlowIntensity;
  if (instant) {
    glowIntensityTweener.Reset();
    glowIntensity = target;
    RefreshGlowColor();
  } else if (target != glowIntensity) {
    glowIntensityTweener.TweenForSystemTime(glowIntensity, target, TIME_TO_TWEEN_GLOW_INTENSITY, EaseKind::Linear);
  }
}

void InteractionVisual3DBendy::GameStreakColorsChanged(const GameStreakColors& colors) {
  gameStreakColors = colors;
  RefreshGlowColor();
}

void InteractionVisual3DBendy::RefreshGlowColor() {
  Color glow =
      interaction->IsTotaliserEventTile()
          ? gameInteractionData->GetTotaliserEventTileColor()
          : gameStreakColors.glowColor;
  glow.a = glowIntensity * alphaMultipler;
  TintLight(glow);
}

void InteractionVisual3DBendy::RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) {
  const bool affordable = HasEffects() && featureScaling->GameTileVFXActive();
  const bool visible = affordable && tweakables.IsTweakableVisualsEnabled(Tweakable::VFX),
             processing = affordable && tweakables.IsTweakableProcessingEnabled(Tweakable::VFX);
  if (perfectVFXRoot) perfectVFXRoot->SetActive(visible);
  if (visualIntensityVFX) visualIntensityVFX->SetProcessingEnabled(processing);
  for (const Ref<InteractionVisualExtra>& extra : interactionVisualExtras) {
    extra->SetInteractionEffectsVisible(visible);
    extra->SetInteractionEffectsProcessingEnabled(processing);
  }
}

}  // namespace lumaro
