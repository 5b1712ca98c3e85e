#pragma once
#include "game/services/social/boards/LeaderboardDataEntry.h"

namespace lumaro {

class LeagueLeaderboardElement;

// Draws additional information on a row. Called each time the row is drawn.
class ILeagueLeaderboardElementDrawer {
 public:
  virtual ~ILeagueLeaderboardElementDrawer() = default;
  virtual void SetupVisuals(LeagueLeaderboardElement& element) = 0;
};

// The data of one leaderboard row. The list and the row share the object.
class LeagueLeaderboardListData final : public Object {
 public:
  explicit LeagueLeaderboardListData(Ref<LeaderboardDataEntry> entry) : Data(std::move(entry)) {}

  SocialPlayer* Player() const { return Data->Player.get(); }
  int Position() const { return Data->Position; }
  int Score() const { return Data->Score; }

  Ref<LeaderboardDataEntry> Data;
  config::BeatmapVariantType BeatmapType{};  // which grades are shown
  int Points = 0, StarsRewards = 0;          // for live events
  bool IsUser = false, IsShowdown = false;
  bool CanBragTo = false, AlreadyBraggedTo = false;
  bool RankedUp = false, RankedDown = false;  // since the player last looked
  bool ShowScore = false;                     // true: a row without a score shows no rank
  bool ShowPercentile = false, ShowGrades = false, ShowPoints = false, ShowRewards = false, ShowBeatmapRanks = false;
  Weak<ILeagueLeaderboardElementDrawer> CustomDrawer;
  Callback<SocialPlayer&> OnBragSelected, OnViewProfileSelected;
};

using LeaderboardRows = std::vector<Ref<LeagueLeaderboardListData>>;

int IndexOfUser(const LeaderboardRows& rows);  // -1: the user is not in the list

}  // namespace lumaro
