#include "game/startup/RhythmGameInstaller.h"

#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/assets/images/TileIconFactory.h"
#include "game/assets/streaming/GameCamera.h"
#include "game/assets/templates/TemplateCopies.h"
#include "game/config/values/TrackSkinExtensions.h"
#include "game/frontend/results/FriendsOfPlay.h"
#include "game/frontend/results/LumaroRhythmGameFlowListener.h"
#include "game/frontend/rewards/BindRewards.h"
#include "game/rhythmgame/hud/RhythmGameHUD.h"
#include "game/rhythmgame/hud/RhythmGameTutorialOverlay.h"
#include "game/rhythmgame/hud/SongScreens.h"
#include "game/rhythmgame/input/GameInputController.h"
#include "game/rhythmgame/input/TouchBugDataRecorder.h"
#include "game/rhythmgame/look/TrackAlbumArt.h"
#include "game/rhythmgame/look/TrackDropShadow.h"
#include "game/rhythmgame/look/TrackSideAccessory.h"
#include "game/rhythmgame/look/TrackVFX.h"
#include "game/rhythmgame/play/BindSong.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/rhythmgame/visuals/BindSongVisuals.h"
#include "game/services/analytics/BindAnalytics.h"
#include "game/startup/scenes/RhythmGameContextScreens.h"
#include "game/ui/canvas/GameCanvas.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/features/FeatureFlags.h"
#include "logic/song/GameSetup.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

std::vector<assets::EngineAsset*> RhythmGameInstaller::Templates(
    const config::GameConfig& gameConfig, const liveopstrackskinconfig::LiveOpsTrackSkinTemplate* skin) {
  const config::GameModeTemplates& mode = *gameConfig.GameModeTemplates;
  const config::GameplayAssets& gameplay = *gameConfig.GameplayAssets;
  const config::UIConfigScreens& screens = *gameConfig.UIConfig->Screens;
  std::vector<assets::EngineAsset*> all = {
      mode.GameModeAsset(),
      mode.TrackViewBendy(),
      mode.TrackAccuracyView(),
      mode.TrackBeatLineView(),
      mode.TrackDropShadow(),
      mode.TrackAlbumArt(),
      gameplay.GameCamera(),
      gameplay.RhythmGameMaterialProvider(),
      gameplay.MissInteractionVisual(),
      screens.RhythmGameHUD(),
      screens.RhythmGameTutorialOverlay()};
  if (TrackSkinExtensions::IsTrackVFXRequired(skin)) all.push_back(mode.TrackVFX());
  if (auto* accessory = TrackSkinExtensions::GetTrackSkinSideAccessoryAsset(skin, gameConfig)) all.push_back(accessory);
  return all;
}

void RhythmGameInstaller::InstallTo(DiEngineContainer& container) {
  DiContainer& session = *container.Parent();
  container.Bind<DiEngineBehaviour>().And<IDiUpdater>().And<IDiLateUpdater>();
  container.Bind<EngineFactory>();
  container.Bind<FriendsOfPlay>();
  container.Bind<Signal<ContextEnabledEvent>>();
  container.Bind<Signal<ContextDisabledEvent>>();
  container.Bind<logic::GameSetup>().FromInstance(setup);
  container.Bind<LumaroRhythmGameFlowListener>().And<IRhythmGameFlowListener>();
  BindSong(container);
  BindSongAnalytics(container);
  BindRhythmGameRewards(container);
  container.Bind<GameInputController>();
  container.Bind<TileIconFactory>();
  if (session.Resolve<logic::FeatureFlags>()->EnableTouchBugDataLogging()) container.Bind<TouchBugDataRecorder>();
  container.Bind<AssetPreloader>().FromInstanceInjected(preloaded);
  auto copies = New<TemplateCopies>(*assetLoader, preloaded);
  BindSongVisuals(container, *gameConfig, *copies);

  // What lies around the track.
  const config::GameModeTemplates& templates = *gameConfig->GameModeTemplates;
  copies->Bind<GameCamera>(container, gameConfig->GameplayAssets->GameCamera());
  copies->Bind<TrackDropShadow>(container, templates.TrackDropShadow());
  copies->Bind<TrackAlbumArt>(container, templates.TrackAlbumArt());
  const auto skin = RhythmGameTrackSkinProvider::CalculateTrackSkin(*setup, session.Resolve<logic::UserTrackSkins>());
  if (TrackSkinExtensions::IsTrackVFXRequired(skin.get())) copies->Bind<TrackVFX>(container, templates.TrackVFX());
  if (auto* accessory = TrackSkinExtensions::GetTrackSkinSideAccessoryAsset(skin.get(), *gameConfig))
    copies->Bind<TrackSideAccessory>(container, accessory);

  const config::UIConfigScreens& screens = *gameConfig->UIConfig->Screens;
  GameCanvas& canvas = *session.Resolve<GameCanvas>();
  copies->Bind<RhythmGameHUD>(container, screens.RhythmGameHUD(), canvas.HudLayer()).And<IRhythmGameHUD>();
  copies->Bind<RhythmGameTutorialOverlay>(container, screens.RhythmGameTutorialOverlay(), canvas.BottomLayer())
      .And<IRhythmGameTutorialOverlay>();
  container.Bind<TemplateCopies>().FromInstanceInjected(copies);
  container.Bind<SongScreens>().And<IRhythmGameScreens>();
  container.Bind<RhythmGameContextScreens>();
}

}  // namespace lumaro
