// The two requests for a leaderboard, and the signal for a changed one.
#pragma once
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "logic/friends/LeaderboardNaming.h"
#include "model/vantor.commands/friends.fwd.h"

namespace lumaro {

// Requests the top of a board, with only ids and scores.
struct GetLeaderboardEvent {
  logic::LeaderboardInfo Leaderboard;
  Callback<Ptr<commands::Leaderboard_Resp>> ResultCallback;
};

// Requests one page, with names and looks.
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
