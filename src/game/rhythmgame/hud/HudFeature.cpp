#include "game/rhythmgame/hud/HudFeature.h"

#include "game/assets/templates/TemplateCopies.h"
#include "game/rhythmgame/calibration/CalibrationFeature.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/hud/AccuracyFeedbackText.h"
#include "game/rhythmgame/hud/AccuracyFeedbackView.h"
#include "game/rhythmgame/hud/LessonPointer.h"
#include "game/rhythmgame/hud/NewCheckpointHUDFeedback.h"
#include "game/rhythmgame/hud/PooledTileTappedVfxFeedback.h"
#include "game/rhythmgame/hud/RhythmGameAccuracyFeedback.h"
#include "game/rhythmgame/hud/RhythmGameHUD.h"
#include "game/rhythmgame/hud/RhythmGameHUDArtwork.h"
#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"
#include "game/rhythmgame/hud/RhythmGameMissedUI.h"
#include "game/rhythmgame/hud/RhythmGamePauseConfirmationScreen.h"
#include "game/rhythmgame/hud/RhythmGameTutorialOverlay.h"
#include "game/rhythmgame/hud/SongFinale.h"
#include "game/rhythmgame/hud/SongScreens.h"
#include "game/rhythmgame/hud/StreakMilestoneView.h"
#include "game/rhythmgame/hud/TotaliserEvent_RhythmGameHUD.h"
#include "game/rhythmgame/hud/TrackSplineUIPositioner.h"
#include "game/rhythmgame/music/MusicFeature.h"
#include "game/rhythmgame/play/HookCustomActions.h"
#include "game/rhythmgame/track/RhythmGameAsset.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"
#include "game/ui/Widgets.h"
#include "game/ui/images/EventHeaderElement.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/screens/ContextScreens.h"
#include "game/ui/screens/GameCanvas.h"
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

void HudFeature::RegisterTypes() {
  Widgets::Provide();
  MusicFeature::RegisterTypes();
  RegisterComponents<GameControllerAnimAction, GameOverlayAnimAction, AnimatePerfectZoneCustomAction>();
  RegisterAssets<BasicRefreshAddon>();  // references need this base class
  RegisterComponents<RhythmGameAsset, RhythmGameHUD, StreakMilestoneView, NewCheckpointHUDFeedback, SongFinale,
                     RhythmGameAccuracyFeedback, AccuracyFeedbackView, AccuracyFeedbackText>();
  RegisterComponents<RhythmGameIntroHUD, RhythmGameMissedUI, RhythmGamePauseConfirmationScreen,
                     RhythmGameTutorialOverlay, LessonPointer, TotaliserEvent_RhythmGameHUD>();
  RegisterComponents<RhythmGameHUDArtwork, EventHeaderElement, StreamableImageUI>();
  CalibrationFeature::RegisterTypes();
  RegisterComponents<TrackSplineUIPositioner, PooledTileTappedVfxFeedback, RhythmGameSpriteElement>();
}

void HudFeature::DefineSongScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.Define<RhythmGameAccuracyFeedback>(
      {.Asset = assets.RhythmGameAccuracyFeedbackUI(), .Layer = ScreenLayer::Bottom, .LayerIndex = 0});
  screens.Define<RhythmGameMissedUI>(
      {.Asset = assets.RhythmGameMissedUI(), .Layer = ScreenLayer::HUD, .LayerIndex = 2});
  screens.Define<RhythmGameIntroHUD>(
      {.Asset = assets.RhythmGameIntroHUD(), .Layer = ScreenLayer::HUD, .LayerIndex = 1});
  screens.DefineOnDemand<RhythmGamePauseConfirmationScreen>(
      ScreenLayer::Top, 3, assets.RhythmGameHUDConfirmationScreen());
}

}  // namespace lumaro
