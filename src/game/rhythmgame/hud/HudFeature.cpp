#include "game/rhythmgame/hud/HudFeature.h"

#include "game/assets/templates/TemplateCopies.h"
#include "game/rhythmgame/hud/RhythmGameAccuracyFeedback.h"
#include "game/rhythmgame/hud/RhythmGameHUD.h"
#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"
#include "game/rhythmgame/hud/RhythmGameMissedUI.h"
#include "game/rhythmgame/hud/RhythmGamePauseConfirmationScreen.h"
#include "game/rhythmgame/hud/RhythmGameTutorialOverlay.h"
#include "game/rhythmgame/hud/SongScreens.h"
#include "game/rhythmgame/play/IRhythmGameHUD.h"
#include "game/ui/canvas/GameCanvas.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void HudFeature::BindSong(DiContainer& song, const config::GameConfig& gameConfig, TemplateCopies& copies) {
  const config::UIConfigScreens& assets = *gameConfig.UIConfig->Screens;
  GameCanvas& canvas = *song.Parent()->Resolve<GameCanvas>();
  copies.Bind<RhythmGameHUD>(song, assets.RhythmGameHUD(), canvas.HudLayer()).And<IRhythmGameHUD>();
  copies.Bind<RhythmGameTutorialOverlay>(song, assets.RhythmGameTutorialOverlay(), canvas.BottomLayer())
      .And<IRhythmGameTutorialOverlay>();
  song.Bind<SongScreens>().And<IRhythmGameScreens>();
}

void HudFeature::DefineSongScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.Define<RhythmGameAccuracyFeedback>(
      {.Asset = assets.RhythmGameAccuracyFeedbackUI(), .Layer = ScreenLayer::Bottom, .LayerIndex = 0});
  screens.Define<RhythmGameMissedUI>(
      {.Asset = assets.RhythmGameMissedUI(), .Layer = ScreenLayer::HUD, .LayerIndex = 0});
  screens.Define<RhythmGameIntroHUD>(
      {.Asset = assets.RhythmGameIntroHUD(), .Layer = ScreenLayer::HUD, .LayerIndex = 1});
  screens.DefineOnDemand<RhythmGamePauseConfirmationScreen>(
      ScreenLayer::Top, 0, assets.RhythmGameHUDConfirmationScreen());
}

}  // namespace lumaro
