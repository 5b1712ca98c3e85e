/*
 * Shows, hides and fades a tinted vortex. Setup decides whether the effect takes part at all and
 * chooses its tint. Intensity changes then look up the wanted state in a table and either apply it
 * at once or start a fade, whose callbacks write the alpha and finally set the renderer's
 * visibility.
 */
#include "game/rhythmgame/surroundings/background/PlasmaVortexVfx.h"

#include "engine/render/Material.h"
#include "game/config/values/Colours.h"
#include "game/config/values/SongExtensions.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "logic/song/GameSetup.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"

namespace lumaro {

void PlasmaVortexVfx::OnInjected() {
  // Has no visible result before Setup(true), because VisualIntensityChanged returns early until
  // then.
  visualIntensityChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/true);
}

// Returns the glow colour of the highest streak, from the skin or else from the song.
static std::string_view LastGlow(const config::SongTemplate& song, const RhythmGameTrackSkinProvider::TrackSkin* skin) {
  const config::SongStreakColorTemplate* last = SongExtensions::GetLastStreakConfig(&song, skin);
  return last ? std::string_view(last->GlowColor) : std::string_view();
}

void PlasmaVortexVfx::Setup(bool shouldShowNow) {
  shouldShow = shouldShowNow;
  if (!shouldShow) return;
  tint = {};
  if (const config::SongTemplate* song = gameSetup && gameSetup->BeatMap ? gameSetup->BeatMap->Song() : nullptr) {
    const Ptr<RhythmGameTrackSkinProvider::TrackSkin> skin = skinProvider ? skinProvider->Skin() : nullptr;
    const std::string_view glow = LastGlow(*song, skin.get());
    // The streak's glow comes first; the song's dark colour is used only if there is none.
    tint = glow.empty() ? SongExtensions::GetDarkColor(song) : GetColorFromHexString(glow);
  }
  SetAlpha(vfxEnabled ? 1 : 0);
  Show(vfxEnabled);
}

void PlasmaVortexVfx::VisualIntensityChanged(int intensityLevel, bool instant) {
  if (!shouldShow) return;
  bool wanted = vfxEnabled;
  // The last entry that is not above the level wins, so the entries must be in ascending order. In
  // the default table, level 2 gives false and level 100 gives true. A level below the first entry
  // keeps the current state.
  for (const auto& entry : visualIntensityData) {
    if (entry.VisualIntensityLevel > intensityLevel) break;
    wanted = entry.VfxEnabled;
  }
  const bool changes = std::exchange(vfxEnabled, wanted) != wanted;
  if (instant) {
    // Resets the tweener first, so that an earlier fade does not go on changing the alpha set
    // here.
    vfxFadeTweener.Reset();
    SetAlpha(vfxEnabled ? 1 : 0);
    Show(vfxEnabled);
  } else if (changes) {
    // The renderer must also be on while fading out; TimeBasedTweenerComplete switches it off. The
    // fade starts at the current alpha, so a reversal at 0.4 does not jump.
    Show(true);
    vfxFadeTweener.TweenForSystemTime(alpha, vfxEnabled ? 1.0f : 0.0f, TIME_TO_TWEEN_ALPHA, EaseKind::Linear);
  }
}

void PlasmaVortexVfx::TimeBasedTweenerComplete(TimeBasedTweener&) { Show(vfxEnabled); }

void PlasmaVortexVfx::SetAlpha(float value) {
  static const PropertyId kTint = Property("_Tint");
  // Stored even without a renderer, because the next fade starts from this value.
  alpha = value;
  if (renderer && renderer->SharedMaterial())
    renderer->SharedMaterial()->values.Set(kTint, Color{tint.r, tint.g, tint.b, alpha});
}

void PlasmaVortexVfx::Show(bool shown) {
  if (renderer) renderer->SetEnabled(shown);
}

}  // namespace lumaro
