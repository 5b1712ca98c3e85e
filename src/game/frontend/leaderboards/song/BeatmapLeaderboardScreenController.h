#pragma once
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"

namespace lumaro::logic {
class UserBeatmaps;
class UserFriendBrags;
}  // namespace lumaro::logic

namespace lumaro {

class BragSender;
class FriendLeaderboards;
class LastPlayedBeatmapScoreTracking;
class ScreenManager;
class SocialPlayers;
class UserRoostersClient;

// Options for opening the leaderboard of a song.
struct BeatmapLeaderboardScreenSetup {
  Ptr<config::BeatmapTemplate> BeatmapTemplate;
  Callback<Callback<>> OnPlaySong{};  // must call its argument when the song starts
  Callback<> OnAddFriend{};           // null: the leaderboard has no button to add friends
  std::string PlayButtonLoc = "playbutton-play";
  bool ReturningToMainMenuOnClose = false;
  Callback<> OnScreenTransitionIn{}, OnScreenTransitionOut{};  // called when the screen begins to open and to close
};

// Opens the friends' leaderboard of a song, and decides which friends the player can brag to. These are the friends
// whose score the player has beaten recently. Each friend can get one brag for a song. Uses the cached leaderboard and
// never loads it.
class BeatmapLeaderboardScreenController final : public Object {
 public:
  void ShowBeatmapFriendLeaderboard(const BeatmapLeaderboardScreenSetup& setup);
  LeaderboardRows GetBeatmapFriendLeaderboardEntries(BeatmapTemplate& beatmap);
  bool CanBragToAnyoneOnLeaderboard(BeatmapTemplate& beatmap);

 private:
  void HandleBragSelected(SocialPlayer& target, const Ptr<BeatmapTemplate>& beatmap);
  void HandleOnViewProfileSelected(SocialPlayer& player);

  Inject<BragSender> bragSender;
  Inject<FriendLeaderboards> friendLeaderboards;
  Inject<LastPlayedBeatmapScoreTracking> lastBeatmapScore;
  Inject<ScreenManager> screenManager;
  Inject<SocialPlayers> socialPlayers;
  Inject<UserRoostersClient> userRoosters;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserFriendBrags> userFriendBrags;
};

}  // namespace lumaro
