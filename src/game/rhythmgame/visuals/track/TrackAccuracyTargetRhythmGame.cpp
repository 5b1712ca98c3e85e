#include "game/rhythmgame/visuals/track/TrackAccuracyTargetRhythmGame.h"

#include "game/config/values/Colours.h"
#include "game/config/values/SongExtensions.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/track/RhythmGameAsset.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "game/rhythmgame/visuals/StagePapersChangedEvent.h"

namespace lumaro {

void TrackAccuracyTargetRhythmGame::OnInjected() {
  rhythmGameTweakables->AddListener(this, /*notifyImmediately=*/true);
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
  visualIntensityChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
  gameStreakColorController->AddChangeListener(this, /*notifyImmediately=*/false);
  if (eventBus)
    eventBus->AddListener<StagePapersChangedEvent>(this, &TrackAccuracyTargetRhythmGame::OnStagePapersChanged);
}

void TrackAccuracyTargetRhythmGame::RhythmGameDataChanged(
    TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance* beatmapInstance) {
  const config::SongTemplate* song = beatmapInstance->SongTemplate().get();
  if (song && glowVisualIntensityColorSetter) {
    const Color glow = GetTrackIntensityGlowColor(song);
    glowVisualIntensityColorSetter->Setup(
        {defaultGlowColor, defaultGlowColor, glow, glow}, glowVisualIntensityDefinition, this);
  }
  targetView->Setup(
      {.Cam = rhythmGameAsset->InteractionCamera(),
       .Skin = SkinOf(trackSkinProvider),
       .UseDeluxeGoldSkin = gameInteractionData->UseDeluxeGoldSkin(),
       .TrackSplineData = track,
       .TrackSplineBeatmapData = lanes,
       .BeatmapInstance = beatmapInstance});
}

// A skin's own colours stay.
void TrackAccuracyTargetRhythmGame::OnStagePapersChanged(const StagePapersChangedEvent& event) {
  targetView->ShowPapers(event.papers, event.chorus);
  const auto skin = SkinOf(trackSkinProvider);
  if (!glowVisualIntensityColorSetter || (skin && skin->trackIntensityGlowColor != 0)) return;
  const Color glow = event.papers[3];
  glowVisualIntensityColorSetter->UpdateColors({defaultGlowColor, defaultGlowColor, glow, glow});
}

Color TrackAccuracyTargetRhythmGame::GetTrackIntensityGlowColor(const config::SongTemplate* song) const {
  const auto skin = SkinOf(trackSkinProvider);
  return skin && skin->trackIntensityGlowColor != 0
             ? GetColorFromInt(skin->trackIntensityGlowColor)
             : SongExtensions::GetTrackIntensityGlowColor(song);
}

void TrackAccuracyTargetRhythmGame::RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) {
  processingEnabled = tweakables.IsTweakableProcessingEnabled(RhythmGameTweakables::Tweakable::Track);
  if (visualRoot) visualRoot->SetActive(tweakables.IsTweakableVisualsEnabled(RhythmGameTweakables::Tweakable::Track));
}

void TrackAccuracyTargetRhythmGame::VisualIntensityChanged(int intensityLevel, bool instant) {
  if (glowVisualIntensityColorSetter) glowVisualIntensityColorSetter->VisualIntensityChanged(intensityLevel, instant);
}

void TrackAccuracyTargetRhythmGame::VisualIntensityColorSetterChanged(
    VisualIntensityColorSetter&, Color, Color newColorB) {
  targetView->ChangeIntensityGlowSpriteTint(newColorB);
  for (const Ref<RhythmGameSpriteElement>& element : intensityGlowSpriteMeshTintables)
    if (element) element->SetTint(newColorB);
}

void TrackAccuracyTargetRhythmGame::Tick(double songTime) {
  if (processingEnabled) targetView->UpdateSprites();
}

}  // namespace lumaro
