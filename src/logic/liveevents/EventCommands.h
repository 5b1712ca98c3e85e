#pragma once
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"

namespace lumaro::logic {

// Creates a command for a running event.
template <class TCommand>
Ptr<TCommand> NewCommand(const LiveOpsEvent& event) {
  auto command = New<TCommand>(event.BaseTemplate().Root());
  command->set_game(&event.BaseTemplate());
  return command;
}

inline bool IsTotaliserComplete(const LiveOpsTotaliserEvent& event) {
  return event.Progress().TotalPointsCollected() >= event.Progress().MaxCollectablePoints();
}

// Returns how often the player can spin the prize wheel with the tickets they have.
inline int SpinsLeft(const LiveOpsLeaderboardEvent& event) {
  return event.TicketsRequiredPerPull() > 0 ? event.GachaClaimTicketsLeft() / event.TicketsRequiredPerPull() : 0;
}

}  // namespace lumaro::logic
