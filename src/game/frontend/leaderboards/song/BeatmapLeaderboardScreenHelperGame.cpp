#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenHelperGame.h"

#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenController.h"
#include "model/config/beatmaps.h"

namespace lumaro {

void BeatmapLeaderboardScreenHelperGame::ShowBeatmapFriendLeaderboard(
    const Ptr<BeatmapTemplate>& beatmap, Callback<Callback<>> retrySongAction) {
  beatmapLeaderboardScreenController->ShowBeatmapFriendLeaderboard(
      {.BeatmapTemplate = beatmap, .OnPlaySong = std::move(retrySongAction), .PlayButtonLoc = "playbutton-retry"});
}

}  // namespace lumaro
