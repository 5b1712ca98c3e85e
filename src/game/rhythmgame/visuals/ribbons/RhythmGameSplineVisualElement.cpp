/*
 * Prepares the four layers of a ribbon for one note and refreshes them in each frame.
 * SetupForInteraction stores the note and picks materials, meshes and end lengths, so it has to
 * run before UpdateBuildSplineMesh, which reads that note. A static ribbon gets its sections once,
 * during setup, while any other is rebuilt in each frame. Colours, alpha and the played time
 * collect in the values of the layers until UpdateBuildSplineMesh hands them to the renderers.
 */
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineVisualElement.h"

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineVisualBuilder.h"

namespace lumaro {

static const PropertyId kSolidColor = Property("_SolidColor"), kSolidColorOverride = Property("_SolidColorOverride"),
                        kTintColor = Property("_TintColor"), kAlpha = Property("_InteractionAlpha"),
                        kFadeEndTime = Property("_FadeEndTime"), kPathSpeed = Property("_PathSpeed"),
                        kDepthValueOffset = Property("_DepthValueOffset");

void RhythmGameSplineVisualElement::SetupForInteraction(const BaseSwitchHoldInteraction& shown) {
  // This comes first because ChooseMesh reads the member. Only the address is kept, so the note
  // has to live as long as the ribbon is updated.
  note = &shown;
  const InteractionInfo& info = note->Info();
  const float lane = note->InteractionSpline().LaneWidth(),
              speed = info.VisualSizeInformation.TrackSplineDistancePerSecondWorldUnits;
  ChooseMaterials(shown);
  ChooseMesh(splineVisual.base, BodyOf(shown));
  ChooseMesh(splineVisual.rim, RibbonPart::Rim);
  ChooseMesh(splineVisual.inner, RibbonPart::Inner);
  ChooseMesh(splineVisual.haze, RibbonPart::Haze);
  for (RibbonLayer* layer : Layers()) {
    layer->renderer->Placement()->SetLocalScale({1, lane, 1});
    layer->values.Set(kPathSpeed, speed);
    // Falls from 0.4 at the start of the song to 0 at its end, so notes on different beats get
    // different depths. A progress of 0.25 gives 0.3.
    layer->values.Set(kDepthValueOffset, 0.4f * (1 - std::clamp(info.BeatIndexAsProgressOfSong, 0.0f, 1.0f)));
  }
  if (!note->SplineIsStatic()) return;
  // The builder reads the end lengths that ChooseMesh stored above, so this can't move up. LayMesh
  // follows when all sections are added.
  RhythmGameSplineVisualBuilder(splineVisual, shown, note->InteractionSpline().ReferenceSpline())
      .BuildSplineMesh(SwitchHoldSpline::NotTouched, SwitchHoldSpline::NotTouched);
  for (RibbonLayer* layer : Layers()) layer->LayMesh(speed);
}

RibbonPart RhythmGameSplineVisualElement::BodyOf(const BaseSwitchHoldInteraction& shown) const {
  // A checkpoint keeps its own body even if the deluxe look is on.
  if (shown.IsCheckpoint()) return RibbonPart::CheckpointBody;
  return gameInteractionData->UseDeluxeInteractionGoldRim() ? RibbonPart::DeluxeBody : RibbonPart::Body;
}

void RhythmGameSplineVisualElement::ChooseMesh(RibbonLayer& layer, RibbonPart part) {
  const float lane = note->InteractionSpline().LaneWidth();
  const auto pieces = meshProvider->PiecesOf(part);
  layer.frontLength = meshProvider->LengthInLanes(pieces.front, lane);
  layer.endLength = meshProvider->LengthInLanes(pieces.end, lane);
  layer.renderer->GetComponent<MeshHolder>()->SetSharedMesh(meshProvider->MeshOf(part, note->SplineIsStatic()));
}

// If ribbons cross each other, they need materials with depth, so that the right one is in front.
void RhythmGameSplineVisualElement::ChooseMaterials(const BaseSwitchHoldInteraction& shown) {
  using enum RhythmGameMaterialType;
  // Only base and rim have a second material with depth. The inner layer and the haze use the same
  // one in both cases.
  const bool crosses = shown.Info().SwitchHoldOverlapsWithAnother;
  auto set = [&](const RibbonLayer& layer, RhythmGameMaterialType type) {
    layer.renderer->SetSharedMaterial(materialProvider->GetMaterial(type));
  };
  set(splineVisual.base, crosses ? InteractionBendySwitchHoldBaseDepth : InteractionBendySwitchHoldBase);
  set(splineVisual.rim, crosses ? InteractionBendySwitchHoldRimDepth : InteractionBendySwitchHoldRim);
  set(splineVisual.inner, InteractionBendySwitchHoldInner);
  set(splineVisual.haze, InteractionBendySwitchHoldHaze);
  splineVisual.rim.renderer->Owner()->SetActive(shown.IsCheckpoint());
}

void RhythmGameSplineVisualElement::UpdateBuildSplineMesh(double songTime) {
  const RhythmGameSpline& path = note->InteractionSpline().Spline();
  // Without a valid path nothing is handed over in this frame, so the renderers keep their last
  // alpha and colours.
  if (!path.IsValid()) return;
  const double touch = note->TouchSplineTime();
  if (!note->SplineIsStatic())
    RhythmGameSplineVisualBuilder(splineVisual, *note, path).BuildSplineMesh(songTime, touch);

  const InteractionInfo& info = note->Info();
  const double lead = info.StartExecuteTime - info.VisualSizeInformation.VisualStartTimeInSeconds;
  const float innerAlpha = alpha * InnerAlpha(touch),
              played = static_cast<float>(std::min(touch, info.EndExecuteTime - lead));
  for (RibbonLayer* layer : Layers()) {
    layer->values.Set(kAlpha, layer == &splineVisual.base || layer == &splineVisual.rim ? alpha : innerAlpha);
    // When the finger lifts, the last played time stays, so the played part doesn't come back
    // until ResetRenderProperties.
    if (note->IsTouching()) layer->values.Set(kFadeEndTime, played);
    layer->renderer->SetPropertyBlock(layer->values);
  }
}

// Fades out the part under the finger before the end of the ribbon.
float RhythmGameSplineVisualElement::InnerAlpha(double touchSplineTime) const {
  const InteractionInfo& info = note->Info();
  const double lead = info.StartExecuteTime - info.VisualSizeInformation.VisualStartTimeInSeconds;
  // Gives 1 up to two leads before the end of the intermediate beats, and 0 from one lead before
  // it. With an end of 4 and a lead of 1, a touch at 2 gives 1, at 2.5 gives 0.5 and at 3 gives 0.
  return static_cast<float>(
      std::clamp((note->InteractionSpline().IntermediateBeatsEndTime() - lead - touchSplineTime) / lead, 0.0, 1.0));
}

void RhythmGameSplineVisualElement::ResetRenderProperties() {
  // Takes effect at the next UpdateBuildSplineMesh, which writes the played time again if the note
  // is being touched.
  for (RibbonLayer* layer : Layers()) layer->values.Set(kFadeEndTime, static_cast<float>(SwitchHoldSpline::NotTouched));
}

void RhythmGameSplineVisualElement::SetBaseColor(Color color) { splineVisual.base.values.Set(kSolidColor, color); }
void RhythmGameSplineVisualElement::SetInnerColor(Color color) { splineVisual.inner.values.Set(kSolidColor, color); }
void RhythmGameSplineVisualElement::SetOverrideColorFloat(float howMuch) {
  for (RibbonLayer* layer : {&splineVisual.base, &splineVisual.inner}) layer->values.Set(kSolidColorOverride, howMuch);
}

void RhythmGameSplineVisualElement::SetRimColor(Color color) {
  splineVisual.rim.values.Set(kSolidColor, color);
  // SetOverrideColorFloat leaves the rim out, so its override is set here together with the
  // colour.
  splineVisual.rim.values.Set(kSolidColorOverride, 1.0f);
}

void RhythmGameSplineVisualElement::SetHazeColour(Color color) { splineVisual.haze.values.Set(kTintColor, color); }

}  // namespace lumaro
