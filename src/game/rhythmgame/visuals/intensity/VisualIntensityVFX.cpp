#include "game/rhythmgame/visuals/intensity/VisualIntensityVFX.h"

#include "core/time/FrameClock.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"

namespace lumaro {

static Static<std::int64_t> lastParticleSystemPlayedFrame;

float VisualIntensityVFXDefinition::GetAdditionalStartSizeMultiplier(int level) const {
  if (level >= LevelForSizeMultiplierEnd) return SizeMultiplierEnd;
  if (level < LevelForSizeMultiplierStart) return 0;
  const float share = static_cast<float>(level - LevelForSizeMultiplierStart) /
                      static_cast<float>(LevelForSizeMultiplierEnd - LevelForSizeMultiplierStart);
  return SizeMultiplierStart + share * (SizeMultiplierEnd - SizeMultiplierStart);
}

void VisualIntensityVFX::OnInjected() {
  for (const Ref<ParticleSystem>& particles : particleSystems)
    initialStates.push_back({particles->startSizeMultiplier, particles->Placement()->LocalScale()});
  if (colorSetter) colorSetter->Setup({}, colorDefinition, this);
  if (ActiveAndEnabled()) StartListening();
}

// Only listens while the note is visible, because a song has hundreds of other notes.
void VisualIntensityVFX::StartListening() {
  if (!visualIntensityChangeNotifier || std::exchange(isListening, true)) return;
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/true);
  visualIntensityChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/true);
  gameStreakColorController->AddChangeListener(this, /*notifyImmediately=*/true);
}

void VisualIntensityVFX::OnDisabled() {
  if (!std::exchange(isListening, false)) return;
  for (const Ref<ParticleSystem>& particles : particleSystems)
    if (particles) particles->Stop(/*withChildren=*/false, /*clear=*/true);
  if (rhythmGameDataChangeNotifier) rhythmGameDataChangeNotifier->RemoveChangeListener(this);
  if (visualIntensityChangeNotifier) visualIntensityChangeNotifier->RemoveChangeListener(this);
  if (gameStreakColorController) gameStreakColorController->RemoveChangeListener(this);
}

void VisualIntensityVFX::RhythmGameDataChanged(
    TrackSplineData*, TrackSplineBeatmapData*, BeatmapInstance* beatmapInstance) {
  songTemplate = beatmapInstance ? beatmapInstance->SongTemplate() : nullptr;
  UpdateColors();
}

void VisualIntensityVFX::GameStreakColorsChanged(const GameStreakColors& colors) {
  gameStreakColors = colors;
  if (defaultColorSource == eColorSource::StreakVFXColor || alternateColorSource == eColorSource::StreakVFXColor)
    UpdateColors();
}

void VisualIntensityVFX::UpdateColors() {
  if (!processingEnabled || !songTemplate || !colorSetter) return;
  const auto skin = skinProvider ? skinProvider->Skin() : nullptr;
  const bool skinDecides = skin && skin->vfxColor != 0;  // here also in place of the song's base and dark colours
  auto colorOf = [&](eColorSource source) {
    if (skinDecides && (source == eColorSource::SongBaseColor || source == eColorSource::SongDarkColor))
      source = eColorSource::SongVFXColor;
    return GetColorFromColorSource(source, songTemplate.get(), skin.get(), gameStreakColors);
  };
  const Color byDefault = colorOf(defaultColorSource), alternate = colorOf(alternateColorSource);
  colorSetter->UpdateColors({byDefault, byDefault, alternate, alternate});
}

void VisualIntensityVFX::VisualIntensityColorSetterChanged(VisualIntensityColorSetter&, Color color, Color) {
  if (!processingEnabled) return;
  if (ColorOverride) color = {ColorOverride->r, ColorOverride->g, ColorOverride->b, color.a};
  for (const Ref<ParticleSystem>& particles : particleSystems) particles->startColor = color;
}

bool VisualIntensityVFX::MayPlayInThisFrame() const {
  return *lastParticleSystemPlayedFrame != FrameClock::Current().FrameCount();
}

void VisualIntensityVFX::VisualIntensityChanged(int intensityLevel, bool instant) {
  if (!processingEnabled) return;
  if (colorSetter) colorSetter->VisualIntensityChanged(intensityLevel, instant);
  if (MayPlayInThisFrame()) Play(intensityLevel);
  else queuedVisualIntensityLevel = intensityLevel;
}

void VisualIntensityVFX::OnUpdate() {
  if (processingEnabled && queuedVisualIntensityLevel && MayPlayInThisFrame()) Play(*queuedVisualIntensityLevel);
}

void VisualIntensityVFX::Play(int level) {
  *lastParticleSystemPlayedFrame = FrameClock::Current().FrameCount();
  queuedVisualIntensityLevel.reset();
  if (!vfxDefinition) return;
  const float larger = vfxDefinition->GetAdditionalStartSizeMultiplier(level);
  for (std::size_t i = 0; i < particleSystems.size(); ++i) {
    ParticleSystem& particles = *particleSystems[i];
    particles.startSizeMultiplier = initialStates[i].startSizeMultiplier + larger;
    particles.Placement()->SetLocalScale(initialStates[i].localScale * transformScale);
    if (level >= vfxDefinition->IntensityLevelForPlay) particles.Play();
    else particles.Stop();
  }
}

}  // namespace lumaro
