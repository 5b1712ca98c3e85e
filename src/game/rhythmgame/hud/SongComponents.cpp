#include "game/rhythmgame/hud/SongComponents.h"

#include "game/graphics/RenderQueueSetter.h"
#include "game/graphics/RenderTestScene.h"
#include "game/rhythmgame/calibration/CalibrationFeature.h"
#include "game/rhythmgame/hud/AccuracyFeedbackText.h"
#include "game/rhythmgame/hud/AccuracyFeedbackView.h"
#include "game/rhythmgame/hud/CentralHUDElement.h"
#include "game/rhythmgame/hud/HookCustomActions.h"
#include "game/rhythmgame/hud/NewCheckpointHUDFeedback.h"
#include "game/rhythmgame/hud/PooledTileTappedVfxFeedback.h"
#include "game/rhythmgame/hud/RhythmGameAccuracyFeedback.h"
#include "game/rhythmgame/hud/RhythmGameHUD.h"
#include "game/rhythmgame/hud/RhythmGameHUDArtwork.h"
#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"
#include "game/rhythmgame/hud/RhythmGameMissedUI.h"
#include "game/rhythmgame/hud/RhythmGamePauseConfirmationScreen.h"
#include "game/rhythmgame/hud/RhythmGameTutorialOverlay.h"
#include "game/rhythmgame/hud/StreakMilestoneView.h"
#include "game/rhythmgame/hud/TotaliserEvent_RhythmGameHUD.h"
#include "game/rhythmgame/hud/TrackSplineUIPositioner.h"
#include "game/rhythmgame/music/MusicFeature.h"
#include "game/rhythmgame/play/RhythmGameAsset.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"
#include "game/ui/controls/EventHeaderElement.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/theme/Widgets.h"

namespace lumaro {

void RegisterSongComponents() {
  Widgets::Provide();
  MusicFeature::RegisterTypes();
  RegisterComponents<LerpFunctionCustomAction, TriggerActionCustomAction, GameControllerAnimAction,
                     GameOverlayAnimAction, AnimatePerfectZoneCustomAction, AnimatePerfectZoneIndentCustomAction>();
  RegisterAssets<BasicRefreshAddon>();  // a base that references name
  RegisterComponents<RhythmGameAsset, RhythmGameHUD, StreakMilestoneView, NewCheckpointHUDFeedback,
                     RhythmGameAccuracyFeedback, AccuracyFeedbackView, AccuracyFeedbackText>();
  RegisterComponents<RhythmGameIntroHUD, RhythmGameMissedUI, RhythmGamePauseConfirmationScreen,
                     RhythmGameTutorialOverlay, TotaliserEvent_RhythmGameHUD>();
  RegisterComponents<RhythmGameHUDArtwork, CentralHUDElement, EventHeaderElement, StreamableImageUI>();
  CalibrationFeature::RegisterTypes();
  RegisterComponents<TrackSplineUIPositioner, PooledTileTappedVfxFeedback, RhythmGameSpriteElement>();
  RegisterComponents<RenderQueueSetter, RenderTest, VisualizerAssetMigrator>();
}

}  // namespace lumaro
