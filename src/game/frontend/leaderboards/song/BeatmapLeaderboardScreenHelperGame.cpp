#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenHelperGame.h"

#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenController.h"
#include "game/services/social/boards/FriendLeaderboards.h"
#include "model/config/beatmaps.h"

namespace lumaro {

bool BeatmapLeaderboardScreenHelperGame::HasBoard(BeatmapTemplate& beatmap) const {
  return !friendLeaderboards->GetCachedLeaderboard(beatmap).empty();
}

void BeatmapLeaderboardScreenHelperGame::ShowBeatmapFriendLeaderboard(
    const Ptr<BeatmapTemplate>& beatmap, Callback<Callback<>> retrySongAction) {
  beatmapLeaderboardScreenController->ShowBeatmapFriendLeaderboard(
      {.BeatmapTemplate = beatmap, .OnPlaySong = std::move(retrySongAction), .PlayButtonLoc = "playbutton-retry"});
}

}  // namespace lumaro
