/*
 * Keeps effects aligned with the track and switches them on or off. The feature scaling and the
 * tweakables together decide whether the effects are visible and whether they are processed. While
 * processing is on, each change of the track data moves the positioned objects and then updates
 * the glows of the skin.
 */
#include "game/rhythmgame/surroundings/TrackVFX.h"

#include "game/assets/streaming/GameCamera.h"
#include "game/config/values/TrackSkinExtensions.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"

namespace lumaro {

void TrackVFX::OnInjected() {
  // Track data is only awaited here, but the tweakables are applied at once, so both switches are
  // set before this method ends.
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
  rhythmGameTweakables->AddListener(this, /*notifyImmediately=*/true);
}

void TrackVFX::SetProcessingEnabled(bool enabled) {
  processingEnabled = enabled;
  // Passes the switch on, because these effects do their own processing.
  for (const Ref<VisualIntensityVFX>& effect : visualIntensityVfxs)
    if (effect) effect->SetProcessingEnabled(enabled);
}

void TrackVFX::SetVisualsEnabled(bool enabled) {
  if (visualRoot) visualRoot->SetActive(enabled);
}

void TrackVFX::RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) {
  // The device has the last word: if it does not allow track effects, both tweakables are ignored.
  const bool active = featureScaling->GameTrackVFXActive();
  SetVisualsEnabled(active && tweakables.IsTweakableVisualsEnabled(RhythmGameTweakables::Tweakable::VFX));
  SetProcessingEnabled(active && tweakables.IsTweakableProcessingEnabled(RhythmGameTweakables::Tweakable::VFX));
}

void TrackVFX::RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance*) {
  // Changes that arrive while processing is off are dropped, not stored for later.
  if (!processingEnabled || !track || !lanes) return;
  for (const TrackSplinePositioner& positioner : positioners) positioner.Refresh(*track, *lanes);
  for (const Ref<Transform>& each : moveToCircleCenter)
    if (each && gameCamera) RhythmGameHUDUtils::PositionToCircleCenter(*gameCamera->Cam(), *each, *gameConfig);
  RefreshSkin();
}

void TrackVFX::RefreshSkin() {
  const Ptr<RhythmGameTrackSkinProvider::TrackSkin> skin = skinProvider ? skinProvider->Skin() : nullptr;
  // Without a skin the glows keep their present state.
  if (!skin) return;
  for (const Ref<SceneObject>& glow : topGlows)
    if (glow) glow->SetActive(TrackSkinExtensions::GetTrackVFXGlowEnabled(skin.get()));
}

}  // namespace lumaro
