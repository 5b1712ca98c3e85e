#include "game/rhythmgame/visuals/intensity/RendererInteractionVisualExtra.h"

#include "core/random/QVRandom.h"
#include "engine/render/Material.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"

namespace lumaro {

void RendererInteractionVisualExtra::OnInjected() {
  if (scaleRoot) initialLocalScale = scaleRoot->LocalScale();
  if (renderer && !randomPropertyName.empty())
    renderer->OwnMaterial()->values.Set(
        Property(randomPropertyName), QVRandom::Shared().Range(randomPropertyMinValue, randomPropertyMaxValue));
  if (colorSetter) colorSetter->Setup({}, colorDefinition, this);
  if (ActiveAndEnabled()) StartListening();
}

// Only listens while the note is visible, because a song has hundreds of other notes.
void RendererInteractionVisualExtra::StartListening() {
  if (!visualIntensityChangeNotifier || std::exchange(isListening, true)) return;
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/true);
  visualIntensityChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/true);
  gameStreakColorController->AddChangeListener(this, /*notifyImmediately=*/true);
}

void RendererInteractionVisualExtra::OnDisabled() {
  if (!std::exchange(isListening, false)) return;
  if (rhythmGameDataChangeNotifier) rhythmGameDataChangeNotifier->RemoveChangeListener(this);
  if (visualIntensityChangeNotifier) visualIntensityChangeNotifier->RemoveChangeListener(this);
  if (gameStreakColorController) gameStreakColorController->RemoveChangeListener(this);
}

void RendererInteractionVisualExtra::Initialise() {
  visualIntensityLevel = -1;
  visualsComplete = false;
  UpdateVisibleState();
}

void RendererInteractionVisualExtra::Complete() {
  visualsComplete = true;
  UpdateVisibleState();
}

void RendererInteractionVisualExtra::SetInteractionEffectsVisible(bool visible) {
  visualsEnabled = visible;
  UpdateVisibleState();
}

void RendererInteractionVisualExtra::UpdateVisibleState() {
  if (!renderer) return;
  if (scaleRoot) scaleRoot->SetLocalScale(initialLocalScale * transformScale);
  renderer->SetEnabled(!visualsComplete && visualsEnabled && visualIntensityLevel >= intensityLevelForPlay);
}

void RendererInteractionVisualExtra::RhythmGameDataChanged(
    TrackSplineData*, TrackSplineBeatmapData*, BeatmapInstance* beatmapInstance) {
  songTemplate = beatmapInstance ? beatmapInstance->SongTemplate() : nullptr;
  UpdateColors();
}

void RendererInteractionVisualExtra::VisualIntensityChanged(int intensityLevel, bool instant) {
  if (!processingEnabled) return;
  visualIntensityLevel = intensityLevel;
  if (colorSetter) colorSetter->VisualIntensityChanged(intensityLevel, instant);
  UpdateVisibleState();
}

void RendererInteractionVisualExtra::GameStreakColorsChanged(const GameStreakColors& colors) {
  gameStreakColors = colors;
  if (defaultColorSource == eColorSource::StreakVFXColor || alternateColorSource == eColorSource::StreakVFXColor)
    UpdateColors();
}

void RendererInteractionVisualExtra::UpdateColors() {
  if (!processingEnabled || !colorSetter) return;
  const auto skin = skinProvider ? skinProvider->Skin() : nullptr;
  auto colorOf = [&](eColorSource source) {
    return GetColorFromColorSource(source, songTemplate.get(), skin.get(), gameStreakColors);
  };
  const Color byDefault = colorOf(defaultColorSource), alternate = colorOf(alternateColorSource);
  colorSetter->UpdateColors({byDefault, byDefault, alternate, alternate});
}

void RendererInteractionVisualExtra::VisualIntensityColorSetterChanged(
    VisualIntensityColorSetter&, Color color, Color) {
  if (processingEnabled && renderer && renderer->SharedMaterial() && !colorName.empty())
    renderer->OwnMaterial()->values.Set(Property(colorName), color);
}

}  // namespace lumaro
