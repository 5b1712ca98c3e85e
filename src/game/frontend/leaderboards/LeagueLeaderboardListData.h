#pragma once
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "model/config/gameplay.h"

namespace lumaro {

class LeagueLeaderboardElement;

// Adds something of its own to a row, each time the row is drawn.
class ILeagueLeaderboardElementDrawer {
 public:
  virtual ~ILeagueLeaderboardElementDrawer() = default;
  virtual void SetupVisuals(LeagueLeaderboardElement& element) = 0;
};

// What one row of a board shows and offers. The list and its row share it.
class LeagueLeaderboardListData final : public Object {
 public:
  explicit LeagueLeaderboardListData(Ref<LeaderboardDataEntry> entry) : Data(std::move(entry)) {}

  SocialPlayer* Player() const { return Data->Player.get(); }
  int Position() const { return Data->Position; }
  int Score() const { return Data->Score; }

  Ref<LeaderboardDataEntry> Data;
  config::BeatmapVariantType BeatmapType{};  // whose grades are counted
  int Points = 0, StarsRewards = 0;          // of a live event
  bool IsUser = false, IsShowdown = false;
  bool CanBragTo = false, AlreadyBraggedTo = false;
  bool RankedUp = false, RankedDown = false;  // since the player last looked
  bool ShowScore = false;                     // and so no rank without a score
  bool ShowPercentile = false, ShowGrades = false, ShowPoints = false, ShowRewards = false, ShowBeatmapRanks = false;
  Weak<ILeagueLeaderboardElementDrawer> CustomDrawer;
  Callback<SocialPlayer&> OnBragSelected, OnViewProfileSelected;
};

using LeaderboardRows = std::vector<Ref<LeagueLeaderboardListData>>;

int IndexOfUser(const LeaderboardRows& rows);  // -1: the player is not among them

}  // namespace lumaro
