#pragma once
#include "game/frontend/leaderboards/BaseLeagueLeaderboardView.h"

namespace lumaro {

class LastPlayedBeatmapScoreTracking;
class LeagueLeaderboardElement;

// A board that is handed over whole. After a song it can show what has changed: who was passed slides down, the player
// climbs over them, and then the ways to brag appear.
//   co_await view->SetupWithRankChangeAnimations(rows);   co_await comeIn->PlayCoroutine();   co_await
//   view->PlayRankChange();
class FixedListLeaderboardView final : public BaseLeagueLeaderboardView {
 public:
  void Setup(LeaderboardRows records) { Show(std::move(records)); }
  // with the player in the middle, and the ranks as they were
  Task<> SetupWithRankChangeAnimations(LeaderboardRows records);
  Task<> PlayRankChange();

 private:
  void PutRowsAsTheyWere();
  LeagueLeaderboardElement* ElementAt(int index) const;  // none when it is out of view

  Inject<LastPlayedBeatmapScoreTracking> lastBeatmapScore;

  float rankChangeSeconds = 0.7f;

  std::vector<Ref<LeagueLeaderboardElement>> moving, braggable;

 public:
  using Authored = Fields<BaseLeagueLeaderboardView, &FixedListLeaderboardView::rankChangeSeconds>;
};

}  // namespace lumaro
