/*
 * Connects the visual effects to the song, the streak, the skin and the quality settings.
 * LateInjectStart registers the object with its sources, and from then on the work happens in
 * callbacks. New song data sets up the colour setters and the table of impacts; the setters later
 * report their colours back, and these go on to materials, equalisers and triggers. Impacts take
 * two steps: a callback puts them in queuedImpacts, and OnUpdate starts the most important ones
 * and empties the queue. A skin picture arrives through its own callback, before or after the
 * circle is fitted to the screen.
 */
#include "game/rhythmgame/surroundings/visualizer/LumaroVisualizer.h"

#include "core/time/FrameClock.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "game/config/values/Colours.h"
#include "game/config/values/SongExtensions.h"
#include "game/config/values/TrackSkinExtensions.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"
#include "model/config/gameplay.h"

namespace lumaro {

// Listeners added with notifyImmediately may be called before this method ends, so their handlers
// can't rely on steps further down. The streak colours, for example, arrive before the picture of
// the skin has been requested.
void LumaroVisualizer::LateInjectStart() {
  const bool isDeluxe = gameInteractionData->IsDeluxeMode();
  // The golden rim is left out when the skin brings its own picture for the circle.
  if (deluxeRim) deluxeRim->SetActive(gameInteractionData->UseDeluxeGoldSkin() && !HasTrackSkinWithTopCircleImage());
  if (vortexVfx) {
    vortexVfx->Owner()->SetActive(isDeluxe);
    vortexVfx->Setup(isDeluxe);
  }
  streakController->AddChangeListener(this, /*notifyImmediately=*/true);
  eventBus->AddListener<GameControllerStateChangedEvent>(this, &LumaroVisualizer::OnGameControllerStateChangedEvent);
  rhythmGameTweakables->AddListener(this, /*notifyImmediately=*/true);
  if (fascinatorListener) fascinatorListener->UpdateValue(0);
  if (musicEQController) musicEQController->AddListener(NUM_EQ_BARS_TO_TRACK, this);
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/true);
  if (beatmapPlayer) beatmapPlayer->VisualImpactWatcher().AddListener(this);
  queuedImpacts.reserve(20);
  // The place in the list becomes the priority, with 0 first. emplace ignores an id that is
  // already there, so the list A, B, A gives A = 0 and B = 1. Without gameplay config the table
  // stays empty and all impacts rank the same.
  if (gameConfig->Gameplay)
    for (const config::BeatmapVisualImpactTemplate* impact : gameConfig->Gameplay->defaultWizzbangPriorities())
      if (impact) impactIdToSortOrder.emplace(impact->id, static_cast<int>(impactIdToSortOrder.size()));

  const auto skin = SkinOf(trackSkinProvider);
  if (speakerConeSprite && skin && skinAssetLoader)
    skinAssetLoader->LoadTextureOrNull(
        skin->topCircleImage, skin->topCircleTexture(), {this, &LumaroVisualizer::ShowTopCircle});
}

// The number of bars must be the same as in LateInjectStart, because it is part of the
// registration.
void LumaroVisualizer::OnDestroyed() {
  if (musicEQController) musicEQController->RemoveListener(NUM_EQ_BARS_TO_TRACK, this);
  const auto skin = SkinOf(trackSkinProvider);
  if (skin && skin->topCircleImage && skinAssetLoader) skinAssetLoader->RemoveInterestInImage(skin->topCircleImage);
}

bool LumaroVisualizer::HasTrackSkinWithTopCircleImage() const {
  const auto skin = SkinOf(trackSkinProvider);
  return skin && (skin->topCircleImage || skin->topCircleTexture());
}

// Shows the picture of a skin in its own colours and with the skin's size.
void LumaroVisualizer::ShowTopCircle(Ref<Texture> picture) {
  if (!picture || !speakerConeSprite) return;
  const Rect whole{0, 0, static_cast<float>(picture->Width()), static_cast<float>(picture->Height())};
  // Keeps the pixels per unit of the picture that is replaced, so the new one is drawn at the same
  // resolution in the world. 100 applies if there was none.
  const Ref<Sprite>& before = speakerConeSprite->Picture();
  speakerConeSprite->SetPicture(Sprite::Create(picture, whole, {0.5f, 0.5f}, before ? before->pixelsPerUnit : 100));
  speakerConeSprite->tint = {};
  // Once this is set, GameStreakColorsChanged no longer tints the cone. The scale is applied here
  // only if the screen fit is done; otherwise PositionAndScaleForScreen applies it after
  // measuring.
  speakerConeLocalScale = TrackSkinExtensions::TopCircleScale(trackSkinProvider->Skin().get());
  if (sizingBasedOnCameraDone) speakerConeSprite->Placement()->SetLocalScale(*speakerConeLocalScale);
}

// Scales the root so that the circle fills the wanted share of the screen height, then centres it
// horizontally at the wanted height. With a visible height of 10, a share of 0.4 and a radius of
// 1, the scale is 10 * 0.4 / (2 * 1) = 2.
void LumaroVisualizer::PositionAndScaleForScreen(
    const Camera& camera, float centralCircleHeightToScreenHeight, float centralCircleScreenHeightYFraction) {
  if (!rootObjectToScale || !circleBoundsRendererToUse) return;
  Transform& root = *rootObjectToScale->Transform();
  // Undoes an earlier fit first. Otherwise the radius would include the old scale, and a second
  // call would give a different size.
  root.SetLocalScale({1, 1, 1});
  root.SetLocalPosition({});
  // Measured before the next line scales the cone, so on the first call the scale of the skin
  // isn't part of the radius.
  const float radius = circleBoundsRendererToUse->WorldBounds().extents.y;
  if (speakerConeLocalScale && speakerConeSprite) speakerConeSprite->Placement()->SetLocalScale(*speakerConeLocalScale);
  const float distance = (root.Position() - camera.Placement()->Position()).Length();
  const float visibleHeight =
      (camera.ViewportToWorldPoint({0, 1, distance}) - camera.ViewportToWorldPoint({0, 0, distance})).Length();
  const float scale = radius > 0 ? visibleHeight * centralCircleHeightToScreenHeight / (2 * radius) : 1;
  root.SetLocalScale({scale, scale, 1});
  root.SetPosition(camera.ViewportToWorldPoint({0.5f, centralCircleScreenHeightYFraction, distance}));
  sizingBasedOnCameraDone = true;
}

void LumaroVisualizer::SetVisualImpactsVisible(bool visible) {
  if (visualImpactsRoot) visualImpactsRoot->SetActive(visible);
}

void LumaroVisualizer::SetStraightEQsVisible(bool visible) {
  for (const Ref<StraightEqualizer>& equaliser : {leftEqualizer, rightEqualizer})
    if (equaliser) equaliser->Owner()->SetActive(visible);
}

// Returns null for a null row, for an id that no impact in the scene has, and for an impact
// without a trigger. Callers can therefore use the trigger of a result directly.
VisualImpact* LumaroVisualizer::ImpactOf(const config::BeatmapVisualImpactTemplate* impact) const {
  auto found = impact ? visualImpactsByBeatmapVisualImpactTemplateId.find(impact->id)
                      : visualImpactsByBeatmapVisualImpactTemplateId.end();
  return found != visualImpactsByBeatmapVisualImpactTemplateId.end() && found->second->VisualizerTrigger
             ? found->second.get()
             : nullptr;
}

// Only queues; nothing starts before OnUpdate. Impacts unknown to the scene are dropped here. In
// test mode the song is ignored, so that only test impacts show.
void LumaroVisualizer::VisualImpactOccurred(config::BeatmapVisualImpactBeatTemplate& beat) {
  if (DebugTestTriggersMode || !featureScaling->WhizzbangsEnabled()) return;
  for (const config::BeatmapVisualImpactTemplate* impact : beat.Impacts()) {
    if (!ImpactOf(impact)) continue;
    // The simpler variant is used only if the scene has it too; otherwise the full impact stays.
    const config::BeatmapVisualImpactTemplate* simpler =
        featureScaling->WhizzbangsAreSimple() ? impact->lowLodAlternative() : nullptr;
    queuedImpacts.push_back(ImpactOf(simpler) ? simpler : impact);
  }
}

// Impacts that are not in the list have the highest priority.
int LumaroVisualizer::PriorityOf(const config::BeatmapVisualImpactTemplate* impact) const {
  auto found = impactIdToSortOrder.find(impact->id);
  return found == impactIdToSortOrder.end() ? -1 : found->second;
}

// Starts the impacts one after the other, independently of the song.
void LumaroVisualizer::QueueTestImpact() {
  std::vector<const config::BeatmapVisualImpactTemplate*> known;
  for (const Ref<VisualImpact>& impact : impacts)
    if (auto* row = impact ? impact->VisualImpactTemplate(*gameConfig) : nullptr; ImpactOf(row)) known.push_back(row);
  if (known.empty()) return;
  // The index moves on every 3 seconds and wraps around. With 2 known impacts, 7 seconds give 7 /
  // 3 = 2 and 2 % 2 = 0.
  const int index = static_cast<int>(FrameClock::Current().RealtimeSinceStartup() / 3) % static_cast<int>(known.size());
  // exchange stores the new index and returns the old one, so an impact is queued once and not in
  // every frame of its 3 seconds. With a single known impact the index stays 0, and it is shown
  // just once.
  if (index == std::exchange(DebugTestTriggersIndex, index)) return;
  queuedImpacts.push_back(known[static_cast<std::size_t>(index)]);
  Logger::Info("Triggering test impact:", known[static_cast<std::size_t>(index)]->idLabel);
}

// Sorts only when there are too many. With a limit of 2 and priorities 3, -1 and 0, the impacts
// with -1 and 0 start and the other is dropped, not kept for the next frame. Equal priorities keep
// the order in which they were queued.
void LumaroVisualizer::OnUpdate() {
  if (DebugTestTriggersMode) QueueTestImpact();
  const std::size_t most = static_cast<std::size_t>(featureScaling->MaxWhizzBangsPerFrame());
  if (queuedImpacts.size() > most) {
    SortStable(queuedImpacts, [this](const auto* a, const auto* b) { return PriorityOf(a) <=> PriorityOf(b); });
    queuedImpacts.resize(most);
  }
  // There is no null check, because the queue takes only impacts that ImpactOf has accepted.
  for (const config::BeatmapVisualImpactTemplate* impact : queuedImpacts)
    ImpactOf(impact)->VisualizerTrigger->TriggerActions();
  queuedImpacts.clear();
}

template <class Action>
void LumaroVisualizer::ForAllSetters(Action action) {
  auto pass = [&](const Ref<VisualIntensityColorSetter>& setter) {
    if (setter) action(*setter);
  };
  pass(swirlColorableData.VisualIntensityColorSetter);
  pass(fascinatorColorableData.VisualIntensityColorSetter);
  for (const auto& data : topStraightEqualizersColorableData) pass(data.VisualIntensityColorSetter);
  for (const Ref<VisualImpact>& impact : impacts)
    if (impact) pass(impact->VisualIntensityColorSetter);
}

void LumaroVisualizer::VisualIntensityChanged(int intensityLevel, bool instant) {
  ForAllSetters([=](VisualIntensityColorSetter& setter) { setter.VisualIntensityChanged(intensityLevel, instant); });
}

// Without a beatmap the previous setup stays. Each setter gets two colours from the song or skin,
// then two of the effect itself, and this object as its listener.
void LumaroVisualizer::RhythmGameDataChanged(TrackSplineData*, TrackSplineBeatmapData*, BeatmapInstance* beatmap) {
  if (!beatmap) return;
  const config::SongTemplate* song = beatmap->SongTemplate().get();
  const Color base = SongExtensions::GetBaseColor(song), dark = SongExtensions::GetDarkColor(song);
  const auto skin = SkinOf(trackSkinProvider);
  // A packed colour of 0 in the skin means that none is set, and the other colour is used.
  auto skinned = [](int packed, Color otherwise) { return packed != 0 ? GetColorFromInt(packed) : otherwise; };
  const int usual = skin ? skin->topEqDefaultColor : 0, streak = skin ? skin->topEqStreakColor : 0;

  if (auto& data = swirlColorableData; data.VisualIntensityColorSetter && data.Colorable)
    data.VisualIntensityColorSetter->Setup(
        {base, base, data.Colorable->tint, data.Colorable->tint}, data.VisualIntensityDefinition, this);
  if (auto& data = fascinatorColorableData; data.VisualIntensityColorSetter && data.Colorable) {
    const Color own = skinned(streak, data.Colorable->tint);
    data.VisualIntensityColorSetter->Setup(
        {skinned(usual, dark), skinned(usual, base), own, own}, data.VisualIntensityDefinition, this);
  }
  for (const auto& data : topStraightEqualizersColorableData)
    if (data.VisualIntensityColorSetter && data.StraightEqualizer)
      data.VisualIntensityColorSetter->Setup(
          {skinned(usual, dark), skinned(usual, base), skinned(streak, data.StraightEqualizer->ColorA()),
           skinned(streak, data.StraightEqualizer->ColorB())},
          data.VisualIntensityDefinition, this);

  // Built anew for each beatmap. If two impacts share a template, emplace keeps the first.
  visualImpactsByBeatmapVisualImpactTemplateId.clear();
  for (const Ref<VisualImpact>& impact : impacts) {
    const config::BeatmapVisualImpactTemplate* row = impact ? impact->VisualImpactTemplate(*gameConfig) : nullptr;
    if (!row) continue;
    visualImpactsByBeatmapVisualImpactTemplateId.emplace(row->id, impact);
    if (const auto& trigger = impact->VisualizerTrigger; trigger && impact->VisualIntensityColorSetter)
      impact->VisualIntensityColorSetter->Setup(
          {dark, base, trigger->baseColor, trigger->darkColor}, impact->VisualIntensityDefinition, this);
  }
  // Includes inactive children, so that an effect that is switched on later is already set up.
  for (VisualizerActionAnimation* effect :
       Owner()->GetComponentsInChildren<VisualizerActionAnimation>(/*includeInactive=*/true))
    effect->Setup(this);
}

// Finds the effect by the address of its setter. Setup was called only where the coloured object
// exists, which is why that object is used here without a check.
void LumaroVisualizer::VisualIntensityColorSetterChanged(
    VisualIntensityColorSetter& setter, Color newColorA, Color newColorB) {
  static const PropertyId kTop = Property("_TopColor"), kBottom = Property("_BottomColor");
  if (&setter == fascinatorColorableData.VisualIntensityColorSetter.get()) {
    const Ref<Material>& material = fascinatorColorableData.Colorable->OwnMaterial();
    if (!material) return;
    material->values.Set(kTop, newColorA);
    material->values.Set(kBottom, newColorB);
    return;
  }
  for (const auto& data : topStraightEqualizersColorableData)
    if (&setter == data.VisualIntensityColorSetter.get()) data.StraightEqualizer->SetColors(newColorB, newColorA);
  for (const Ref<VisualImpact>& impact : impacts)
    if (impact && &setter == impact->VisualIntensityColorSetter.get())
      impact->VisualizerTrigger->SetColors(newColorA, newColorB);
}

void LumaroVisualizer::GameStreakColorsChanged(const GameStreakColors& colors) {
  color = colors.whizzbangColor;
  if (speakerConeSprite && !speakerConeLocalScale) speakerConeSprite->tint = colors.speakerConeColor;
}

// Only the first band moves the fascinator; the others are not read.
void LumaroVisualizer::MusicEQChanged(std::span<const float> values) {
  if (eqProcessingEnabled && AnimateFasinator && fascinatorListener && !values.empty())
    fascinatorListener->UpdateValue(values[0]);
}

// Visibility and processing are separate: the equaliser bars can stay visible while the music no
// longer drives the fascinator. Processing needs both switches, the one for impacts and the one
// for equalisers.
void LumaroVisualizer::RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) {
  using enum RhythmGameTweakables::Tweakable;
  const bool equalisers = featureScaling->GameHUDEqualizersActive();
  SetVisualImpactsVisible(featureScaling->WhizzbangsEnabled() && tweakables.IsTweakableVisualsEnabled(WhizzBangs));
  eqProcessingEnabled =
      equalisers && tweakables.IsTweakableProcessingEnabled(WhizzBangs) &&
      tweakables.IsTweakableProcessingEnabled(WhizzBangEqualizer);
  SetStraightEQsVisible(equalisers && tweakables.IsTweakableVisualsEnabled(WhizzBangEqualizer));
}

// Turns objects on before it turns others off, so an object in both lists of an entry ends up off.
// Several entries may name the same state; they apply in their order.
void LumaroVisualizer::OnGameControllerStateChangedEvent(const GameControllerStateChangedEvent& event) {
  for (const GameObjectsToControlOnGameState& controlled : gameStateControllables) {
    if (controlled.gameState != event.NewState) continue;
    for (const Ref<SceneObject>& object : controlled.gameObjectsToTurnOn)
      if (object) object->SetActive(true);
    for (const Ref<SceneObject>& object : controlled.gameObjectsToTurnOff)
      if (object) object->SetActive(false);
  }
}

}  // namespace lumaro
