#pragma once
#include "game/services/social/SocialNames.h"

namespace lumaro {

class BeatmapLeaderboardScreenController;

// Opens the leaderboard of the last song from the results screen. Its button plays the song again.
class BeatmapLeaderboardScreenHelperGame final : public Object {
 public:
  // If `retrySongAction` is null, the leaderboard has no play button.
  void ShowBeatmapFriendLeaderboard(const Ptr<BeatmapTemplate>& beatmap, Callback<Callback<>> retrySongAction);

 private:
  Inject<BeatmapLeaderboardScreenController> beatmapLeaderboardScreenController;
};

}  // namespace lumaro
