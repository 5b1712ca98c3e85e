#pragma once
#include "game/frontend/home/AbstractPlaySongScreenAddon.h"
#include "game/frontend/leaderboards/brags/RankBragRooster.h"
#include "game/frontend/leaderboards/song/FriendRank.h"
#include "game/services/social/boards/LeaderboardDataEntry.h"

namespace lumaro::logic {
class FeatureFlags;
class LeaderboardNaming;
}  // namespace lumaro::logic

namespace lumaro {

class BeatmapLeaderboardScreenController;
class BeatmapLeaderboardScreenHelperFrontend;
class Face;
class FriendLeaderboards;
class LastPlayedBeatmapScoreTracking;
class PlaySongScreen;
class PlaySongScreenModel;
class ShufflePlayFrontendController;
class SocialPlayers;
class UIButton;
class UserRoostersClient;
struct PlaySongScreenSetSongEvent;

// Shows the player's rank among friends on the home screen's song. A tap opens the song's leaderboard. After a song it
// counts to the new rank. A bubble appears when the player can brag to a friend, or when no friend has played the song.
class FriendRankElement final : public AbstractPlaySongScreenAddon {
 public:
  void TransitionIn() override;
  void OnTransitionInComplete() override;
  Task<> ShowRewards(Ref<PlaySongScreen> playSongScreen) override;

  void OnInjected() override;

 private:
  void OnSongSet(const PlaySongScreenSetSongEvent& event);
  void RefreshLeaderboardRank();
  int RankOn(const LeaderboardEntries& board) const;
  void RefreshRank();
  void ShowRank(int place);
  void ShowBubble(RankBragRooster::Rooster rooster, SceneObject& bubble);
  void ShowBeatmapLeaderboard();

  Inject<BeatmapLeaderboardScreenController> leaderboardController;
  Inject<BeatmapLeaderboardScreenHelperFrontend> leaderboardHelper;
  Inject<FriendLeaderboards> friendLeaderboards;
  Inject<LastPlayedBeatmapScoreTracking> lastPlayed;
  Inject<PlaySongScreenModel> model;
  Inject<RankBragRooster> rankBragRooster;
  Inject<ShufflePlayFrontendController> shuffle;
  Inject<SocialPlayers> socialPlayers;
  Inject<UserRoostersClient> roosters;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::LeaderboardNaming> leaderboardNaming;
  Inject<Signal<PlaySongScreenSetSongEvent>> songSet;

  Ref<UIButton> beatmapLeaderboardButton;
  Ref<Face> face;
  Ref<SceneObject> rankUpObject, bragBubble, noFriendsBubble;

  Ptr<BeatmapTemplate> beatmap;
  FriendRank rank;
  // The screen is opening: the previous rank is shown until the count to the new one has ended.
  bool isArriving = false;

 public:
  using Self = FriendRankElement;
  using Authored = Fields<AbstractPlaySongScreenAddon, &Self::beatmapLeaderboardButton, &Self::face,
                          &Self::rankUpObject, &Self::bragBubble, &Self::noFriendsBubble>;
};

}  // namespace lumaro
