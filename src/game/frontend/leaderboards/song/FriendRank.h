#pragma once

namespace lumaro {

// The player's place among friends on a song, and the place before the last play. The first is never the worse one:
// what the home screen tells of is a climb.
struct FriendRank {
  static constexpr int kNone = -1;

  void SetRank(int rank, int maxRank);
  void RankSyncUpdate(int newRank, int maxRank);  // the first news of a board is no movement
  bool RankChanged() const;                       // a first rank counts, unless it is the last

  int RankStart = kNone, RankEnd = kNone;
  int RankMax = 0;
  bool WasOnBoard = false;
};

}  // namespace lumaro
