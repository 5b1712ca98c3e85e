/*
 * Registers the component types that the templates of the song scenery use, together with the base
 * types that references in them name. It has no state of its own and does all its work in one
 * function. A new component for these templates needs its header above and its name in one of the
 * lists.
 */
#include "game/rhythmgame/surroundings/LookTemplates.h"

#include "game/assets/streaming/GameCamera.h"
#include "game/rhythmgame/surroundings/RhythmGameScene.h"
#include "game/rhythmgame/surroundings/SongBox.h"
#include "game/rhythmgame/surroundings/TrackAlbumArt.h"
#include "game/rhythmgame/surroundings/TrackDropShadow.h"
#include "game/rhythmgame/surroundings/TrackEqualizer.h"
#include "game/rhythmgame/surroundings/TrackSideFlames.h"
#include "game/rhythmgame/surroundings/TrackVFX.h"
#include "game/rhythmgame/surroundings/background/PostEffects.h"
#include "game/rhythmgame/surroundings/background/RhythmGameBackgroundTypeEnabler.h"
#include "game/rhythmgame/surroundings/background/RhythmGameSceneBG_Rondel.h"
#include "game/rhythmgame/surroundings/background/SplineFollowSprite.h"
#include "game/rhythmgame/surroundings/background/SpriteRendererColorLink.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityAlphaSetter.h"
#include "game/rhythmgame/surroundings/SongBoxWaveTrigger.h"
#include "game/rhythmgame/surroundings/background/RhythmGameSceneBG.h"
#include "game/graphics/LodSwitcher.h"

namespace lumaro {

void RegisterLookTypes() {
  // These go through RegisterAssets and not RegisterComponents, unlike the types in the calls
  // below.
  RegisterAssets<Renderer, VisualizerAction, VisualizerActionColorable, VisualizerActionTrigger, VisualizerFrequency, TrackSplinePositionerScaling>();  // bases that references name
  // SongBox adds its SongFigures in code, so that type has no entry in these lists.
  RegisterComponents<GameCamera, LodSwitcher, SongBox, SongBoxWaveTrigger, TrackDropShadow, TrackAlbumArt, TrackVFX, TrackSplinePositionerScalingVFX>();
  RegisterComponents<TrackEqualizer, TrackEqualizerVisualIntensityDefinition, VisualIntensitySongColorSetter, VisualIntensityAlphaSetter, TrackSideFlames, TrackFlameMesh>();
  // RhythmGameScene has an authored reference to a LumaroVisualizer, which is registered in a
  // later call. Removing a type from one list can therefore affect a component in another.
  RegisterComponents<RhythmGameScene, RhythmGameSceneBG, RhythmGameSceneBG_Rondel, RhythmGameBackgroundTypeEnabler, RhythmGameLiquidGradientBackground, RadialGradientMesh>();
  RegisterComponents<PlasmaVortexVfx, SpriteRendererColorLink, SplineFollowSprite, PostEffects, OverlayEffect>();
  RegisterComponents<LumaroVisualizer, StraightEqualizer, VisualImpact, VisualizerActionPool, VisualizerActionAnimation, VisualizerAction2ColorGradientColorable>();
  RegisterComponents<FrequencyRangeListener, VisualizerFrequencyRotator, VisualizerFrequencyScaler, VisualIntensityDefinition, VisualIntensityColorSetter>();
}

}  // namespace lumaro
