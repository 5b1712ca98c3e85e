#include "game/rhythmgame/surroundings/SurroundingsFeature.h"

#include "game/assets/streaming/GameCamera.h"
#include "game/assets/templates/TemplateCopies.h"
#include "game/config/AppConfig.h"
#include "game/config/values/TrackSkinExtensions.h"
#include "game/graphics/LodSwitcher.h"
#include "game/rhythmgame/surroundings/RhythmGameScene.h"
#include "game/rhythmgame/surroundings/SongBox.h"
#include "game/rhythmgame/surroundings/SongBoxPartTrigger.h"
#include "game/rhythmgame/surroundings/SongFigures.h"
#include "game/rhythmgame/surroundings/SongRehearsal.h"
#include "game/rhythmgame/surroundings/TrackAlbumArt.h"
#include "game/rhythmgame/surroundings/TrackDropShadow.h"
#include "game/rhythmgame/surroundings/TrackEqualizer.h"
#include "game/rhythmgame/surroundings/TrackSideAccessory.h"
#include "game/rhythmgame/surroundings/TrackSideFlames.h"
#include "game/rhythmgame/surroundings/TrackVFX.h"
#include "game/rhythmgame/surroundings/background/RhythmGameBackgroundTypeEnabler.h"
#include "game/rhythmgame/surroundings/background/RhythmGameSceneBG.h"
#include "game/rhythmgame/surroundings/background/RhythmGameSceneBG_Rondel.h"
#include "game/rhythmgame/surroundings/background/SpriteRendererColorLink.h"
#include "game/rhythmgame/surroundings/visualizer/VisualizerIntensityMonitor.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityAlphaSetter.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/song/GameSetup.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

void SurroundingsFeature::RegisterTypes() {
  RegisterAssets<Renderer, VisualizerAction, VisualizerActionColorable, VisualizerActionTrigger, VisualizerFrequency,
                 TrackSplinePositionerScaling>();  // base classes that references use
  RegisterComponents<GameCamera, LodSwitcher, SongBox, SongBoxPartTrigger, SongFigures, TrackDropShadow, TrackAlbumArt,
                     TrackVFX, TrackSplinePositionerScalingVFX>();
  RegisterComponents<TrackEqualizer, TrackEqualizerVisualIntensityDefinition, VisualIntensitySongColorSetter,
                     VisualIntensityAlphaSetter, TrackSideFlames, TrackFlameMesh>();
  RegisterComponents<RhythmGameScene, RhythmGameSceneBG, RhythmGameSceneBG_Rondel, RhythmGameBackgroundTypeEnabler,
                     RhythmGameLiquidGradientBackground, RadialGradientMesh>();
  RegisterComponents<PlasmaVortexVfx, SpriteRendererColorLink>();
  RegisterComponents<LumaroVisualizer, StraightEqualizer, VisualImpact, VisualizerActionPool, VisualizerActionAnimation,
                     VisualizerAction2ColorGradientColorable>();
  RegisterComponents<FrequencyRangeListener, VisualizerFrequencyRotator, VisualizerFrequencyScaler,
                     VisualIntensityDefinition, VisualIntensityColorSetter>();
}

void SurroundingsFeature::BindSong(DiContainer& song, const config::GameConfig& gameConfig, TemplateCopies& copies) {
  const config::GameModeTemplates& templates = *gameConfig.GameModeTemplates;
  song.Bind<SongRehearsal>();
  copies.Bind<GameCamera>(song, gameConfig.GameplayAssets->GameCamera());
  if (AppProfile::IsBeatmappingStartupType()) song.Bind<VisualizerIntensityMonitor>();
  copies.Bind<TrackDropShadow>(song, templates.TrackDropShadow());
  copies.Bind<TrackAlbumArt>(song, templates.TrackAlbumArt());
  const auto skin = RhythmGameTrackSkinProvider::CalculateTrackSkin(
      *song.Resolve<logic::GameSetup>(), song.Parent()->Resolve<logic::UserTrackSkins>());
  if (TrackSkinExtensions::IsTrackVFXRequired(skin.get())) copies.Bind<TrackVFX>(song, templates.TrackVFX());
  if (auto* accessory = TrackSkinExtensions::GetTrackSkinSideAccessoryAsset(skin.get(), gameConfig))
    copies.Bind<TrackSideAccessory>(song, accessory);
}

}  // namespace lumaro
