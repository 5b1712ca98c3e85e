#pragma once
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/song/GameSetup.h"
#include "model/vantor.commands.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
}

// A command that is about one running event.
template <class TCommand>
Ptr<TCommand> NewCommand(const logic::LiveOpsEvent& event) {
  auto command = New<TCommand>(event.BaseTemplate().Root());
  command->set_game(&event.BaseTemplate());
  return command;
}

inline bool IsTotaliserComplete(const logic::LiveOpsTotaliserEvent& event) {
  return event.Progress().TotalPointsCollected() >= event.Progress().MaxCollectablePoints();
}

// Whole turns of the prize wheel that the player has tickets for.
inline int SpinsLeft(const logic::LiveOpsLeaderboardEvent& event) {
  return event.TicketsRequiredPerPull() > 0 ? event.GachaClaimTicketsLeft() / event.TicketsRequiredPerPull() : 0;
}

// Plays the song for the event that it counts for, unless that event has all its points.
inline void JoinEventOfSong(logic::UserLiveOpsEvents& events, logic::GameSetup& setup) {
  logic::LiveOpsTotaliserEvent* event = events.FindEventAutoAssociatedToBeatmap(setup.BeatMap.get());
  if (!event || IsTotaliserComplete(*event)) return;
  setup.AssociatedLiveOpsEvent = &event->BaseTemplate();
  setup.PreferExitToPlaySongScreen = true;
}

}  // namespace lumaro
