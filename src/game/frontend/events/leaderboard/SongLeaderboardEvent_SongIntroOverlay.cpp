#include "game/frontend/events/leaderboard/SongLeaderboardEvent_SongIntroOverlay.h"

#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/frontend/leaderboards/MiniLeaderboardView.h"
#include "game/rhythmgame/hud/RhythmGameHUD.h"
#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LiveOpsEvent.h"

namespace lumaro {

using Overlay = SongLeaderboardEvent_SongIntroOverlay;

void Overlay::Populate(logic::LiveOpsEvent& event) {
  game = As<logic::LiveOpsLeaderboardEvent>(&event);
  miniLeaderboardView->Setup(leaderboardEvents->GetDataProvider(*game).GetLatestLeaderboardUnSynced());
}

void Overlay::OnLateUpdate() {
  if (!game || interactionLocker->Locked() || gameController->CurrentState() != GameController::StateType::SongIntro)
    return;
  auto* hud = screenManager->Container().GetScreen<RhythmGameHUD>();
  if (!hud || game->CanPlayMoreWithTimeLenientTest(-1)) return;
  if (auto* intro = screenManager->Container().GetScreen<RhythmGameIntroHUD>()) intro->Owner()->SetActive(false);
  hud->ForceShowAsExpired();
  Owner()->SetActive(false);
}

}  // namespace lumaro
