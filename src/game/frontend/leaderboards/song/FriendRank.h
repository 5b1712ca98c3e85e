#pragma once

namespace lumaro {

// The player's rank among friends on a song, and the rank before the last play. The home screen animates only
// improvements, so RankStart is never better than RankEnd.
struct FriendRank {
  static constexpr int kNone = -1;

  void SetRank(int rank, int maxRank);
  void RankSyncUpdate(int newRank, int maxRank);  // the first data of a leaderboard does not count as a change
  bool RankChanged() const;                       // a first rank counts as a change, unless it is the last place

  int RankStart = kNone, RankEnd = kNone;
  int RankMax = 0;
  bool WasOnBoard = false;
};

}  // namespace lumaro
