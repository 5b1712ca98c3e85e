// The two ways of asking the server for a board, and what is told when one has changed. Signals of the session.
#pragma once
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "logic/leaderboards/LeaderboardNaming.h"

namespace lumaro {

// The top of a board, as bare ids with their scores.
struct GetLeaderboardEvent {
  logic::LeaderboardInfo Leaderboard;
  Callback<Ptr<commands::Leaderboard_Resp>> ResultCallback;
};

// One page, with names and looks.
struct GetLeaderboardWithViewsEvent {
  logic::LeaderboardInfo Leaderboard;
  int StartIndex = 0;
  int Count = 0;
  Callback<Ptr<commands::LeaderboardWithViews_Resp>> ResultCallback{};
};

struct LeaderboardListChangedEvent {
  logic::LeaderboardInfo Leaderboard;
  LeaderboardEntries Entries;
  Ref<LeaderboardDataEntry> PlayerEntry{};
};

}  // namespace lumaro
