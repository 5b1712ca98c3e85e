#include "game/rhythmgame/look/LookTemplates.h"

#include "game/assets/streaming/GameCamera.h"
#include "game/rhythmgame/look/RhythmGameScene.h"
#include "game/rhythmgame/look/SongBox.h"
#include "game/rhythmgame/look/TrackAlbumArt.h"
#include "game/rhythmgame/look/TrackDropShadow.h"
#include "game/rhythmgame/look/TrackEqualizer.h"
#include "game/rhythmgame/look/TrackSideFlames.h"
#include "game/rhythmgame/look/TrackVFX.h"
#include "game/rhythmgame/look/background/PostEffects.h"
#include "game/rhythmgame/look/background/RhythmGameBackgroundTypeEnabler.h"
#include "game/rhythmgame/look/background/RhythmGameSceneBG_Rondel.h"
#include "game/rhythmgame/look/background/SplineFollowSprite.h"
#include "game/rhythmgame/look/background/SpriteRendererColorLink.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityAlphaSetter.h"
#include "game/rhythmgame/look/SongBoxWaveTrigger.h"
#include "game/rhythmgame/look/background/RhythmGameSceneBG.h"
#include "game/graphics/LodSwitcher.h"

namespace lumaro {

void RegisterLookTypes() {
  RegisterAssets<Renderer, VisualizerAction, VisualizerActionColorable, VisualizerActionTrigger, VisualizerFrequency, TrackSplinePositionerScaling>();  // bases that references name
  RegisterComponents<GameCamera, LodSwitcher, SongBox, SongBoxWaveTrigger, TrackDropShadow, TrackAlbumArt, TrackVFX, TrackSplinePositionerScalingVFX>();
  RegisterComponents<TrackEqualizer, TrackEqualizerVisualIntensityDefinition, VisualIntensitySongColorSetter, VisualIntensityAlphaSetter, TrackSideFlames, TrackFlameMesh>();
  RegisterComponents<RhythmGameScene, RhythmGameSceneBG, RhythmGameSceneBG_Rondel, RhythmGameBackgroundTypeEnabler, RhythmGameLiquidGradientBackground, RadialGradientMesh>();
  RegisterComponents<PlasmaVortexVfx, SpriteRendererColorLink, SplineFollowSprite, PostEffects, OverlayEffect>();
  RegisterComponents<LumaroVisualizer, StraightEqualizer, VisualImpact, VisualizerActionPool, VisualizerActionAnimation, VisualizerAction2ColorGradientColorable>();
  RegisterComponents<FrequencyRangeListener, VisualizerFrequencyRotator, VisualizerFrequencyScaler, VisualIntensityDefinition, VisualIntensityColorSetter>();
}

}  // namespace lumaro
