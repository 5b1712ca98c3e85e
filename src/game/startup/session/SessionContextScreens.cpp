#include "game/startup/session/SessionContextScreens.h"

#include "game/frontend/leaderboards/ScoreToMedalsBreakdownInfoDialog.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreen.h"
#include "game/frontend/profile/PublicViewProfileScreen.h"
#include "game/frontend/shop/dialogs/BuyGemsDialog.h"
#include "game/frontend/social/brags/EmojiSelectorDialog.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericScreen.h"
#include "game/ui/popups/WarningPopup.h"
#include "game/ui/toasts/ToasterScreen.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void SessionContextScreens::OnInjected() {
  const config::UIConfigScreens& assets = *gameConfig->UIConfig->Screens;
  Define<ManualCalibrationNumericScreen>(
      {.Asset = assets.ManualCalibrationNumericScreen(),
       .Layer = ScreenLayer::Dialog,
       .LayerIndex = 10,
       .CreationType = ScreenCreationType::CreateOnDemand});
  Define<BeatmapLeaderboardScreen>(
      {.Asset = assets.BeatmapLeaderboardScreen(),
       .Layer = ScreenLayer::Dialog,
       .LayerIndex = 15,
       .CreationType = ScreenCreationType::CreateOnDemand});
  Define<EmojiSelectorDialog>(
      {.Asset = assets.EmojiSelectorDialog(),
       .Layer = ScreenLayer::Dialog,
       .LayerIndex = 34,
       .CreationType = ScreenCreationType::CreateOnDemand,
       .PersistenceType = ScreenPersistenceType::NeverPersist});
  Define<PublicViewProfileScreen>(
      {.Asset = assets.ViewProfileDialog(),
       .Layer = ScreenLayer::Dialog,
       .LayerIndex = 35,
       .CreationType = ScreenCreationType::CreateOnDemand});
  Define<BuyGemsDialog>(
      {.Asset = assets.BuyGemsPopup(),
       .Layer = ScreenLayer::Dialog,
       .LayerIndex = 18,
       .CreationType = ScreenCreationType::CreateOnDemand});
  Define<ScoreToMedalsBreakdownInfoDialog>(
      {.Asset = assets.scoreToMedalThresholdsDialog(),
       .Layer = ScreenLayer::Dialog,
       .LayerIndex = 36,
       .CreationType = ScreenCreationType::CreateOnDemand});
  Define<WarningPopup>(
      {.Asset = assets.WarningPopup(),
       .Layer = ScreenLayer::Dialog,
       .LayerIndex = 16,
       .CreationType = ScreenCreationType::CreateOnDemand});
  Define<ToasterScreen>({.Asset = assets.GenericToasterScreen(), .Layer = ScreenLayer::Dialog, .LayerIndex = 1000});
  ContextScreens::OnInjected();
}

}  // namespace lumaro
