#pragma once
#include "game/services/social/SocialNames.h"

namespace lumaro {

class BeatmapLeaderboardScreenController;
class FriendLeaderboards;

// Opens the board of the song just played from its results: its button plays the song again.
class BeatmapLeaderboardScreenHelperGame final : public Object {
 public:
  bool HasBoard(BeatmapTemplate& beatmap) const;  // with somebody on it besides the player
  // none: it has no button
  void ShowBeatmapFriendLeaderboard(const Ptr<BeatmapTemplate>& beatmap, Callback<Callback<>> retrySongAction);

 private:
  Inject<BeatmapLeaderboardScreenController> beatmapLeaderboardScreenController;
  Inject<FriendLeaderboards> friendLeaderboards;
};

}  // namespace lumaro
