#include "game/startup/RhythmGameInstaller.h"

#include "game/app/AppFeature.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/assets/AssetsFeature.h"
#include "game/assets/templates/TemplateCopies.h"
#include "game/config/values/TrackSkinExtensions.h"
#include "game/frontend/results/ResultsFeature.h"
#include "game/frontend/rewards/RewardsFeature.h"
#include "game/frontend/social/SocialFeature.h"
#include "game/rhythmgame/analytics/SongAnalyticsFeature.h"
#include "game/rhythmgame/analytics/SongPerformanceFeature.h"
#include "game/rhythmgame/hud/HudFeature.h"
#include "game/rhythmgame/input/InputFeature.h"
#include "game/rhythmgame/play/PlayFeature.h"
#include "game/rhythmgame/surroundings/SurroundingsFeature.h"
#include "game/rhythmgame/tutorials/SongTutorialsFeature.h"
#include "game/rhythmgame/visuals/VisualsFeature.h"
#include "game/startup/scenes/RhythmGameContextScreens.h"
#include "game/ui/UiFeature.h"
#include "logic/song/GameSetup.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/interface.h"

namespace lumaro {

std::vector<assets::EngineAsset*> RhythmGameInstaller::Templates(
    const logic::GameSetup& setup, const config::GameConfig& gameConfig,
    const liveopstrackskinconfig::LiveOpsTrackSkinTemplate* skin) {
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
  if (setup.IsProMode && gameplay.RhythmGameMeshProvider()) all.push_back(gameplay.RhythmGameMeshProvider());
  if (TrackSkinExtensions::IsTrackVFXRequired(skin)) all.push_back(mode.TrackVFX());
  if (auto* accessory = TrackSkinExtensions::GetTrackSkinSideAccessoryAsset(skin, gameConfig)) all.push_back(accessory);
  return all;
}

void RhythmGameInstaller::InstallTo(DiEngineContainer& container) {
  container.Bind<logic::GameSetup>().FromInstance(setup);
  AppFeature::BindSong(container);
  UiFeature::BindSong(container);
  ResultsFeature::BindSong(container, setup->GameOverFlowType);
  PlayFeature::BindSong(container);
  SongTutorialsFeature::BindSong(container);
  SongAnalyticsFeature::BindSong(container);
  SongPerformanceFeature::BindSong(container);
  RewardsFeature::BindSong(container);
  SocialFeature::BindSong(container);
  InputFeature::BindSong(container);
  AssetsFeature::BindSong(container);

  container.Bind<AssetPreloader>().FromInstanceInjected(preloaded);
  auto copies = New<TemplateCopies>(*assetLoader, preloaded);
  VisualsFeature::BindSong(container, *setup, *gameConfig, *copies);
  SurroundingsFeature::BindSong(container, *gameConfig, *copies);
  HudFeature::BindSong(container, *gameConfig, *copies);
  container.Bind<TemplateCopies>().FromInstanceInjected(copies);
  container.Bind<RhythmGameContextScreens>();
}

}  // namespace lumaro
