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

// What one showing of a song's board offers.
struct BeatmapLeaderboardScreenSetup {
  Ptr<config::BeatmapTemplate> BeatmapTemplate;
  Callback<Callback<>> OnPlaySong{};                           // calls back when the song really begins
  Callback<> OnAddFriend{};                                    // none: there is no way to more friends from here
  Callback<> OnScreenTransitionIn{}, OnScreenTransitionOut{};  // as the board begins to come or to go
  std::string PlayButtonLoc = "playbutton-play";
  bool ReturningToMainMenuOnClose = false;
};

// The player among friends on one song, and whom of them the player may brag to: those whom the best score has passed,
// for a while after it was played, and each of them once. It shows the board as it is kept, and never fetches it.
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
