#pragma once
#include "game/frontend/leaderboards/BaseLeagueLeaderboardView.h"

namespace lumaro {

class LastPlayedBeatmapScoreTracking;
class LeagueLeaderboardElement;

// A leaderboard whose rows are all known from the start. After a song it can animate the change of ranks: the players
// who were passed move down, the player moves up, and then the brag buttons and marks appear.
//   co_await view->SetupWithRankChangeAnimations(rows);
//   co_await openAnimation->PlayCoroutine();
//   co_await view->PlayRankChange();
class FixedListLeaderboardView final : public BaseLeagueLeaderboardView {
 public:
  void Setup(LeaderboardRows records) { Show(std::move(records)); }
  // Shows the ranks before the change, with the player in the middle.
  Task<> SetupWithRankChangeAnimations(LeaderboardRows records);
  Task<> PlayRankChange();

 private:
  void PutRowsAsTheyWere();
  LeagueLeaderboardElement* ElementAt(int index) const;  // null if the row is not visible

  Inject<LastPlayedBeatmapScoreTracking> lastBeatmapScore;

  float rankChangeSeconds = 0.7f;

  std::vector<Ref<LeagueLeaderboardElement>> moving, braggable;

 public:
  using Authored = Fields<BaseLeagueLeaderboardView, &FixedListLeaderboardView::rankChangeSeconds>;
};

}  // namespace lumaro
