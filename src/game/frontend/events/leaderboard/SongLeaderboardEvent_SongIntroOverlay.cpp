#include "game/frontend/events/leaderboard/SongLeaderboardEvent_SongIntroOverlay.h"

#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/frontend/leaderboards/MiniLeaderboardView.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LiveOpsEvent.h"

namespace lumaro {

using Overlay = SongLeaderboardEvent_SongIntroOverlay;

bool Overlay::Populate(logic::LiveOpsEvent& event) {
  game = As<logic::LiveOpsLeaderboardEvent>(&event);
  if (!game) return false;
  miniLeaderboardView->Setup(leaderboardEvents->GetDataProvider(*game).GetLatestLeaderboardUnSynced());
  return true;
}

// src/logic allows a song to start slightly late. A player who waits at the intro gets no such extra time.
void Overlay::OnLateUpdate() {
  if (!game || interactionLocker->Locked() || gameController->CurrentState() != GameController::StateType::SongIntro ||
      game->CanPlayMoreWithTimeLenientTest(-1))
    return;
  game = nullptr;
  if (auto* intro = screenManager->Container().GetScreen<RhythmGameIntroHUD>()) intro->Owner()->SetActive(false);
  rhythmGameHUD->ForceShowAsExpired();
  Owner()->SetActive(false);
}

}  // namespace lumaro
