#include "game/frontend/leaderboards/song/FriendRank.h"

namespace lumaro {

void FriendRank::SetRank(int rank, int maxRank) {
  RankMax = maxRank;
  RankEnd = rank;
  if (rank == kNone) RankStart = kNone;
  else if (RankStart != kNone) RankStart = std::max(RankStart, rank);
}

void FriendRank::RankSyncUpdate(int newRank, int maxRank) {
  if (!std::exchange(WasOnBoard, true)) RankStart = newRank;
  SetRank(newRank, maxRank);
}

bool FriendRank::RankChanged() const {
  return RankStart == kNone ? RankEnd != kNone && RankEnd != RankMax : RankEnd < RankStart;
}

}  // namespace lumaro
