#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardDialog.h"

#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_AttemptsLeftElement.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_TimeDisplay.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/frontend/leaderboards/FixedListLeaderboardView.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/LeaderboardEvent.h"

namespace lumaro {

using BoardDialog = SongLeaderboardEvent_LeaderboardDialog;

logic::LiveOpsLeaderboardEvent& BoardDialog::Game() const { return EventAs<logic::LiveOpsLeaderboardEvent>(); }

void BoardDialog::OnInjected() {
  EventDialog::OnInjected();
  emoteButton->AddListener({this, [this] { leaderboardEvents->ShowEmoteSelection(Game()); }});
  ActAtTap(*this, playButton, {this, [this] { RunToTheEnd(Play()); }});
}

Task<> BoardDialog::Play() {
  co_await leaderboardEventsFrontEnd->PlayEventOrShowEnergyPopup(&Game(), energyElement);
  if (CanClose()) Close();
}

void BoardDialog::Setup(logic::LiveOpsLeaderboardEvent& game) {
  SetEvent(game);
  songInfoElement->Setup(*game.Data().leaderboardBeatmap());
  energyElement->Set(game);
  timeDisplay->UpdateTime(game);
  ShowRanks();
  OnUpdate();
}

void BoardDialog::ShowRanks() {
  if (leaderboardView) leaderboardView->Setup(leaderboardEvents->GetDataProvider(Game()).GetLatestLeaderboardSynced());
}

void BoardDialog::OnUpdate() {
  EventDialog::OnUpdate();
  if (state) {
    state->SetStateActive("playable", Game().CanPlayMore());
    state->SetStateActive("ended", !Game().InAnActiveLeaderboard() || Game().CanEndLeaderboardNow());
  }
  if (!CanClose()) return;
  LiveOpsLeaderboardEventDataProvider& room = leaderboardEvents->GetDataProvider(Game());
  room.LoadPlayersDataIfRequired();
  room.UpdateBotSimulation();
  if (room.LeaderboardOutOfDate()) ShowRanks();
}

}  // namespace lumaro
