#include "game/startup/scenes/RhythmGameContextScreens.h"

#include "game/frontend/results/RhythmGameContinueScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/social/brags/FriendBragResultsScreen.h"
#include "game/frontend/social/brags/ShareConfirmDialog.h"
#include "game/rhythmgame/hud/RhythmGameAccuracyFeedback.h"
#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"
#include "game/rhythmgame/hud/RhythmGameMissedUI.h"
#include "game/rhythmgame/hud/RhythmGamePauseConfirmationScreen.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void RhythmGameContextScreens::OnInjected() {
  const config::UIConfigScreens& assets = *gameConfig->UIConfig->Screens;
  Define<RhythmGameAccuracyFeedback>(
      {.Asset = assets.RhythmGameAccuracyFeedbackUI(), .Layer = ScreenLayer::Bottom, .LayerIndex = 0});
  Define<RhythmGameMissedUI>({.Asset = assets.RhythmGameMissedUI(), .Layer = ScreenLayer::HUD, .LayerIndex = 0});
  Define<RhythmGameIntroHUD>({.Asset = assets.RhythmGameIntroHUD(), .Layer = ScreenLayer::HUD, .LayerIndex = 1});
  Define<SongResultsScreen>({.Asset = assets.RhythmGameResultsScreen(), .Layer = ScreenLayer::HUD, .LayerIndex = 2});
  Define<RhythmGamePauseConfirmationScreen>(
      {.Asset = assets.RhythmGameHUDConfirmationScreen(),
       .Layer = ScreenLayer::Top,
       .LayerIndex = 0,
       .CreationType = ScreenCreationType::CreateOnDemand});
  Define<RhythmGameContinueScreen>(
      {.Asset = assets.RhythmGameContinueScreen(),
       .Layer = ScreenLayer::Top,
       .LayerIndex = 1,
       .CreationType = ScreenCreationType::CreateOnDemand});
  Define<ShareConfirmDialog>(
      {.Asset = assets.FriendShareScoreDialog(),
       .Layer = ScreenLayer::Dialog,
       .LayerIndex = 1,
       .CreationType = ScreenCreationType::CreateOnDemand});
  Define<FriendBragResultsScreen>(
      {.Asset = assets.FriendBragResultsFlowScreen(),
       .Layer = ScreenLayer::HUD,
       .LayerIndex = 2,
       .CreationType = ScreenCreationType::CreateOnDemand});
  ContextScreens::OnInjected();
}

}  // namespace lumaro
